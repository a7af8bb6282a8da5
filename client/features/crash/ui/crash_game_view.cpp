/*
 * Runs the crash game as a chain of steps: countdown, a short wait, the round, its result, and the
 * next countdown. StartStep holds the current step, and stops it before it starts another. Bets
 * and cash-outs leave through events; their answers come back through methods such as
 * PlaceBetSuccessful and CashOutFailure, which can lead the chain on when it has waited for them.
 * What is still open between steps is kept in _bet, _latestBet, _acceptedWager and _roundEnded.
 * Initialize has to come first, since the other methods rely on the view model.
 */
#include "client/features/crash/ui/crash_game_view.h"

#include <algorithm>
#include <functional>
#include <utility>
#include <vector>

#include "base/format.h"
#include "client/core/audio/audio_manager.h"
#include "client/features/crash/game/crash_game_view_model.h"
#include "engine/input/screen.h"
#include "engine/platform.h"

template class qs::KnownComponent<qs::crash::CrashGameView>;  // only templates name it

namespace qs::crash {
namespace {

constexpr Vector2 kLandscapeCanvasSize{1920, 1080};

void PlayCrashClip(const std::shared_ptr<audio::AudioConfig>& sound) {
  if (!sound || !sound->AudioClip) return;
  auto& audio = audio::SharedAudioManager();
  // A clip that is still playing goes on instead of starting again.
  if (!audio.IsPlaying(sound->PlayingPath())) audio.Play(sound);
}

// Where the others cash out, the highest first.
std::vector<float> MultipliersOf(const CrashGameRound& round) {
  std::vector<float> multipliers;
  for (const auto& player : round.Players) multipliers.push_back(player->Multiplier);
  // unique removes only equal neighbours, so the sort comes first: 1.5, 3, 1.5 becomes 3, 1.5. The
  // running view takes the lowest from the end.
  std::ranges::sort(multipliers, std::greater());
  const auto doubles = std::ranges::unique(multipliers);
  multipliers.erase(doubles.begin(), doubles.end());
  return multipliers;
}

}  // namespace

void CrashGameView::Initialize(std::shared_ptr<CrashGameViewModel> viewModel) {
  _viewModel = std::move(viewModel);
  GrandMultiplierText->SetText(Format("{0:F0}", _viewModel->GrandMultiplier));
  BetPanel->Initialize(_viewModel);
  RunningView->Initialize(_viewModel);
  OfferBet();
  ListenToButtons();
  ListenToRound();
  FillRenderRect();
  PreviousResults->Initialize(_viewModel->PreviousMultipliers, CrashGameViewModel::MaxPreviousResultCount,
                              _viewModel->GrandMultiplier);
  PlayersPanel->Expand();
  // Without a network, the countdown turns into WaitForNetwork. A missing round is therefore
  // waited for only while connected.
  if (_viewModel->CurrentRound() || !_viewModel->IsNetworkConnected()) return CountdownForGameStart();
  WaitForRounds(CrashGameState::WaitingForRoundsDataOnGameStart);
}

void CrashGameView::ListenToButtons() {
  BetPanel->Home->Clicked += {this, &CrashGameView::LeaveGame};
  BetPanel->Info->Clicked += {this, [this] { InfoButtonPressed(); }};
  BetPanel->BetChanged += {this, [this](std::int64_t bet) { BetChanged(bet); }};
  BetPanel->PlaceBet->Clicked += {this, [this] { PlaceBet(false); }};
  BetPanel->FreeGame->Clicked += {this, [this] { PlaceBet(true); }};
  BetPanel->PlaceNextBet->Clicked += {this, [this] { PlaceNextBet(false); }};
  BetPanel->NextFreeGame->Clicked += {this, [this] { PlaceNextBet(true); }};
  BetPanel->CashOut->Clicked += {this, &CrashGameView::PressCashOut};
}

void CrashGameView::ListenToRound() {
  CountdownView->CountdownFinished += {this, [this] { StartStep(WaitForGameStart()); }};
  RunningView->CashOutPressed += {this, &CrashGameView::OnCashOutPressed};
  RunningView->GrandMultiplierReached += {this, &CrashGameView::OnGrandMultiplierReached};
  RunningView->GameCrashed += {this, &CrashGameView::OnGameCrashed};
  RunningView->MultiplierReached += {this, &CrashGameView::OnPlayersCashedOut};
  EndedView->RoundEndResultViewShown += {this, [this] { PlayersPanel->ShowOnlyPlayersWhoCashedOut(); }};
}

void CrashGameView::FillRenderRect() {
  const Rectangle& rect = _viewModel->RenderRect;  // in pixels from the top left
  const Vector2 screen = Platform::Get<IScreen>().Size();
  const float horizontal = kLandscapeCanvasSize.Y / screen.Y;
  const float vertical = kLandscapeCanvasSize.X / screen.X;
  // The rect counts from the top, the offset from the bottom: on a screen 1080 high, a Y of 80 and
  // a height of 900 leave 100 pixels below, before scaling.
  Canvas->SetOffsetMin({rect.X * horizontal, (screen.Y - rect.Height - rect.Y) * vertical});
  Canvas->SetOffsetMax({-(screen.X - rect.Width - rect.X) * horizontal, 0});
}

void CrashGameView::Dispose() {
  // Comes first, because the cash-out passes from the running view through this one, and both must
  // still exist.
  SettleOpenBet();
  CashedOutPlayers->Dispose();
  PlayersPanel->Dispose();
  Destroy(Owner());
}

// An error or a restart can close the game during a bet, and nobody would settle it afterwards. The player gets what
// the round has reached, or his wager if it has not begun.
void CrashGameView::SettleOpenBet() {
  if (_state == CrashGameState::Running) return RunningView->CashOutAtOnce();
  // The flag is set when a bet is accepted before its round, and cleared when the round runs. The
  // refund takes the same way as a cash-out; a free game has no wager to return.
  if (_isBetForComingRound && !_bet.IsFreeGame) OnCashOutPressed(_viewModel->RefundOf(_latestBet));
}

void CrashGameView::Enter(CrashGameState state) {
  _state = state;
  ShowState();
}

void CrashGameView::ShowState() {
  if (_state == CrashGameState::Paused) return;
  // A bet counts as open while its answer is outstanding, and after it is accepted until its round
  // begins.
  const bool isBetOpen = _isBetForComingRound || _bet.State == BetPlacedState::PlacedForCurrentRound;
  BetPanel->ShowState(_state, _bet, RunningView->GetCashOutState(), isBetOpen);
  CountdownView->ShowState(_state);
  RunningView->ShowState(_state);
  EndedView->ShowState(_state);
  GrandMultiplier->SetActive(_state != CrashGameState::Ended);
}

void CrashGameView::StartStep(Routine step) {
  // _step is emptied before the start, because a step can run on into the next one at once. A
  // round whose target is the lowest multiplier crashes before its first frame, and its handler
  // may already have stored the following step.
  StopRoutine(std::exchange(_step, nullptr));
  const RoutineHandle started = StartRoutine(std::move(step));
  if (!_step) _step = started;  // otherwise the step has already led to the next one
}

void CrashGameView::CountdownForGameStart() {
  if (!_viewModel->IsNetworkConnected()) return WaitForNetwork();
  _winAmount = 0;
  Enter(CrashGameState::CountdownForRestart);
  CountdownStarted();
  CashedOutPlayers->SetRound(_viewModel->CurrentRound());
  PlayersPanel->SetPlayersForRound(_viewModel->CurrentRound());
  // After a pause or a network loss, the countdown can start again for the same round; the
  // placeholder is then still there and is kept.
  PreviousResults->CreateNextResultView();
  Character->MakeCharacterAppear();
  StartStep(CountdownView->CountdownForGameStart(_viewModel->DelayBetweenRoundsInSeconds));
}

// The round also waits for the backend's answer to the bet.
Routine CrashGameView::WaitForGameStart() {
  Enter(CrashGameState::Starting);
  co_yield Wait::ForSeconds(CrashGameViewModel::SecondsToRunGame);
  // If the answer is still outstanding, the routine ends here, and PlaceBetSuccessful or
  // PlaceBetFailure starts the round.
  if (_bet.State == BetPlacedState::None || _isBetForComingRound) RunGame();
}

void CrashGameView::RunGame() {
  _cashOutMultiplier = 0;
  _isBetForComingRound = false;
  // Must precede the running view's RunGame: a state left from the last round would count as
  // cashed out and freeze the win amount.
  RunningView->SetCashOutState(CashOutState::None);
  Enter(CrashGameState::Running);
  RoundStarted({_acceptedWager});
  PlayersPanel->StartRound();
  Character->StartFlying();
  // IsFreeGame is also set for a free game that is merely offered, so the accepted state is needed
  // as well.
  const bool isFreeGame = _bet.IsFreeGame && _bet.State == BetPlacedState::AcceptedForCurrentRound;
  StartStep(RunningView->RunGame(_acceptedWager, isFreeGame, MultipliersOf(*_viewModel->CurrentRound())));
}

void CrashGameView::OnGameCrashed(float multiplier, float target) {
  const CashOutState cashOut = RunningView->GetCashOutState();
  // A cash-out that still awaits its answer already counts as a win; CashOutFailure takes it back.
  const bool isWinning = cashOut == CashOutState::SentToServer || cashOut == CashOutState::Confirmed;
  const bool isGrand = multiplier >= _viewModel->GrandMultiplier;
  if (isGrand) {
    Character->FlyAway();
  } else {
    Character->Crash();
    PlayCrashClip(CrashSound);
  }
  EndedView->SetResults({isWinning, isGrand, multiplier, _cashOutMultiplier, _winAmount});
  Enter(CrashGameState::Ended);
  if (!isGrand) {
    PlayerCrashed({.Multiplier = {0, target, _viewModel->GrandMultiplier},
                   .Wager = _acceptedWager,
                   .PlayerCashedOutBeforeCrash = _cashOutMultiplier > 0,
                   .Timestamp = _latestBet.Timestamp});
  }
  // Held until SendRoundEnded. Until then, a set value also tells the cash-out's answers that the
  // round is over and that they have to lead on.
  _roundEnded = {.Win = isWinning ? _winAmount : 0,
                 .HasBetForRound = _acceptedWager > 0,
                 .HasBetForNextRound = _bet.State == BetPlacedState::PlacedForNextRound,
                 .DidPlayerCashOut = _cashOutMultiplier > 0,
                 .MultiplierPayload = {_cashOutMultiplier, target, _viewModel->GrandMultiplier}};
  // The chain stops here, and NetworkAvailabilityChanged resumes it with StartNewRound.
  if (!_viewModel->IsNetworkConnected()) return WaitForNetwork();

  // A lost bet is settled first, and so is a cash-out. Their answers lead on.
  const bool isLostBet = !isGrand && !_bet.IsFreeGame && _bet.State == BetPlacedState::AcceptedForCurrentRound;
  if (cashOut != CashOutState::SentToServer) SendRoundEnded();
  if (!isLostBet) StartNewRound();
  PreviousResults->SetNextResult(multiplier);
}

void CrashGameView::SendRoundEnded() {
  // Emptied before the event is raised, so that the several callers cause one event a round.
  if (const auto ended = std::exchange(_roundEnded, std::nullopt)) RoundEnded(*ended);
}

void CrashGameView::StartNewRound() {
  if (RunningView->GetCashOutState() == CashOutState::SentToServer) return;  // the answer leads on
  SendRoundEnded();
  CashedOutPlayers->ResetRound();
  if (_viewModel->CurrentRound()) return StartStep(RestartGame());
  WaitForRounds(CrashGameState::WaitingForRoundsDataOnGameEnd);
}

Routine CrashGameView::RestartGame() {
  co_yield Wait::ForSeconds(CrashGameViewModel::SecondsToRestartGameCounter);
  // The network may have been lost after the bet for the coming round was placed. That bet stays.
  if (!_isBetForComingRound && _bet.State != BetPlacedState::PlacedForCurrentRound) {
    // Cleared only now, since the end of the last round still needed it. The next round runs
    // without a wager unless a bet is accepted.
    _acceptedWager = 0;
    // A bet for the next round was only noted during the last one; it becomes a real bet here,
    // before the countdown.
    _bet.State == BetPlacedState::PlacedForNextRound ? PlaceWaitingBet() : OfferBet();
  }
  CountdownForGameStart();
}

void CrashGameView::WaitForNetwork() {
  // Ends a countdown or a restart that is under way, so that no round begins while offline.
  StopRoutine(std::exchange(_step, nullptr));
  PlayersPanel->SetOnNetworkLoss(true);
  Enter(CrashGameState::WaitingForNetwork);
}

void CrashGameView::NetworkAvailabilityChanged(bool isAvailable) {
  if (!isAvailable) return PlayersPanel->SetOnNetworkLoss(false);
  PlayersPanel->RefreshAfterNetworkRecovery(_state == CrashGameState::WaitingForNetwork);
  // A result on screen is led on as well, because the answer it waited for can have been lost with
  // the connection. If a restart is already under way, StartStep replaces it.
  if (_state == CrashGameState::WaitingForNetwork || _state == CrashGameState::Ended) StartNewRound();
}

void CrashGameView::WaitForRounds(CrashGameState state) {
  Enter(state);
  // Waits in two stages: at the game's start it first waits without a request. When that time is
  // up, ReportMissingRounds changes to the second state, which requests rounds, and after another
  // wait reports them as unavailable.
  if (state == CrashGameState::WaitingForRoundsDataOnGameEnd) RequestRounds();
  StartStep(ReportMissingRounds());
}

Routine CrashGameView::ReportMissingRounds() {
  co_yield Wait::ForSeconds(CrashGameViewModel::WaitForRoundsDataDuration);
  if (_state == CrashGameState::WaitingForRoundsDataOnGameStart) {
    WaitForRounds(CrashGameState::WaitingForRoundsDataOnGameEnd);
  } else {
    RoundsDataUnavailable();
  }
}

void CrashGameView::RoundsDataFetchSuccessful() {
  const bool isWaitingForRounds = _state == CrashGameState::WaitingForRoundsDataOnGameStart ||
                                  _state == CrashGameState::WaitingForRoundsDataOnGameEnd;
  if (isWaitingForRounds) StartNewRound();
}

void CrashGameView::Pause() {
  // Pausing affects just the countdown; a round and its settlement go on.
  if (_state != CrashGameState::CountdownForRestart) return;
  _state = CrashGameState::Paused;
  StopRoutine(std::exchange(_step, nullptr));
}

void CrashGameView::UnPause() {
  // The countdown starts again with its full delay, not with what was left.
  if (_state == CrashGameState::Paused) CountdownForGameStart();
}

void CrashGameView::PlaceBet(bool isFreeGame) {
  if (_state != CrashGameState::CountdownForRestart) return;
  _bet = {BetPlacedState::PlacedForCurrentRound, isFreeGame};
  ShowState();
  // NewBet reads _bet, so that is set first. The event comes last, so that an answer given within
  // it is not overwritten by the placed state.
  BetPlaced(NewBet());
}

void CrashGameView::PlaceNextBet(bool isFreeGame) {
  if (_state == CrashGameState::CountdownForRestart) return;
  _bet = {BetPlacedState::PlacedForNextRound, isFreeGame};
  ShowState();
  // This has no timestamp yet; PlaceWaitingBet makes the actual bet when the game restarts.
  BetForNextRoundPressed(BetPanel->Bet(), isFreeGame);
}

void CrashGameView::PlaceWaitingBet() {
  _bet.State = BetPlacedState::PlacedForCurrentRound;
  BetPlacedForNextRound(NewBet());
}

void CrashGameView::OfferBet() {
  if (_viewModel->FreeGameBet() > 0) return ActivateFreeGame();
  _bet = {};
  BetPanel->ResetBet();
  ShowState();
}

void CrashGameView::ActivateFreeGame() {
  _bet = {BetPlacedState::None, true};
  BetPanel->ShowBet(_viewModel->FreeGameBet());
  ShowState();
}

void CrashGameView::SetFreeGameAvailability(bool hasFreeGame) {
  // A placed or accepted bet is left alone. OfferBet looks for a free game again once that bet is
  // settled.
  if (hasFreeGame && _bet.State == BetPlacedState::None) ActivateFreeGame();
}

// A free game is played at the bet that it pays for, and the other one comes after it.
void CrashGameView::SetBet(std::int64_t bet) {
  auto& bets = *_viewModel->BetConfiguration;
  bets.ReportCurrentTotalBet(bets.FindClosestBet(bet));
  if (!_bet.IsFreeGame) BetPanel->ResetBet();
}

void CrashGameView::SetMinMaxBets(std::int64_t minBet, std::int64_t maxBet) {
  _viewModel->BetConfiguration->SetMinMaxBets(minBet, maxBet);
}

// The backend refuses a bet that isn't later than the game's loading, and takes one with a known timestamp for the
// earlier bet.
const BetPlacedPayload& CrashGameView::NewBet() {
  const std::int64_t earliest = std::max(_viewModel->LoadGameTimestamp, _latestBet.Timestamp) + 1;
  const std::int64_t now = _viewModel->ServerTime().ToUnixSeconds();
  // With the game loaded at 100 and the last bet at 105, a server time of 103 gives 106, and 110
  // gives 110. The stored timestamp later ties a cash-out or a crash to this bet.
  return _latestBet = {BetPanel->Bet(), _bet.IsFreeGame, std::max(now, earliest)};
}

void CrashGameView::PlaceBetSuccessful(bool isFreeGame) {
  _bet = {BetPlacedState::AcceptedForCurrentRound, isFreeGame};
  _acceptedWager = _latestBet.Wager;  // the panel may show another bet by now
  const auto player = std::make_shared<CrashGameRoundPlayer>(
      CrashGameRoundPlayer{.Name = CrashGameViewModel::PlayerName, .Wager = _acceptedWager, .IsCurrentPlayer = true});
  _viewModel->CurrentRound()->Players.push_back(player);
  PlayersPanel->AddPlayerToRound(player);
  // The countdown is over and the round has waited for this answer. Starting it replaces a wait
  // that is still running, so it does not start twice.
  if (_state == CrashGameState::Starting) return RunGame();
  // Lets WaitForGameStart begin the round, and keeps RestartGame from replacing the bet after a
  // network loss.
  _isBetForComingRound = true;
  ShowState();
}

void CrashGameView::PlaceBetFailure(bool isFreeGame) {
  _bet = {BetPlacedState::None, isFreeGame};
  // A refused bet must not hold up the round, which now runs without it.
  if (_state == CrashGameState::Starting) return RunGame();
  ShowState();
}

void CrashGameView::PressCashOut() {
  RunningView->SetCashOutState(CashOutState::Pressed);
  ShowState();
}

void CrashGameView::OnCashOutPressed(CashOutPayload cashOut) {
  // Both values are kept for the answer: success reports them to the panels and as a win, failure
  // clears the multiplier.
  _winAmount = cashOut.WinAmount;
  _cashOutMultiplier = cashOut.Multiplier.CurrentMultiplier;
  cashOut.Timestamp = _latestBet.Timestamp;
  CashOutPressed(cashOut);
}

void CrashGameView::OnGrandMultiplierReached(GrandMultiplierReachedPayload reached) {
  _winAmount = reached.WinAmount;
  // A player who cashed out at 2 keeps that 2 when the round goes on to the grand multiplier.
  if (reached.DidPlayerParticipate() && !reached.HasCashedOutInCurrentRound) {
    _cashOutMultiplier = reached.Multiplier.CurrentMultiplier;
  }
  reached.Timestamp = _latestBet.Timestamp;
  GrandMultiplierReached(reached);
}

void CrashGameView::CashOutSuccessful() {
  // Has to change before StartNewRound, which returns as long as the cash-out is marked as sent.
  RunningView->SetCashOutState(CashOutState::Confirmed);
  RunningView->IncreaseMultiplierRateAfterCashOut();
  PlayersPanel->CurrentPlayerCashedOut(_cashOutMultiplier);
  CashedOutPlayers->CurrentPlayerCashedOut(_cashOutMultiplier);
  PlayerWin(_winAmount);
  // The bet is settled although the round may still run, so the next one can be offered already.
  // OnGameCrashed then finds no accepted bet and does not treat it as lost.
  OfferBet();
  if (_roundEnded) StartNewRound();
}

void CrashGameView::CashOutFailure() {
  // While the round still runs, the player can press the button again.
  RunningView->SetCashOutState(CashOutState::None);
  _cashOutMultiplier = 0;
  ShowState();
  if (!_roundEnded) return;
  // The win was entered before the answer was known. The event has been held back, so it can still
  // be corrected.
  _roundEnded->Win = 0;
  StartNewRound();
}

void CrashGameView::CrashReportSuccessful() {
  // In other states nothing waits for this answer; after a network loss, the recovery leads on.
  if (_state == CrashGameState::Ended) StartNewRound();
}

void CrashGameView::OnPlayersCashedOut(float multiplier) {
  PlayersPanel->PlayersCashedOut(multiplier);
  if (_viewModel->IsNetworkConnected()) CashedOutPlayers->PlayersCashedOut(multiplier);
}

void CrashGameView::LeaveGame() {
  for (CanvasGroup* const each : {GameArea.Get(), Footer.Get()}) {
    each->Interactable = false;
    each->SetAlpha(0);
  }
  _state = CrashGameState::Paused;  // a late answer must not start a round that nobody watches
  StopAllRoutines();
  // The routines that could have led on are stopped, so a round end still held back goes out now,
  // even if a cash-out has no answer yet.
  SendRoundEnded();
  HomePressed();
}

void CrashGameView::PlayBackgroundMusic() { PlayCrashClip(BackgroundMusic); }

void CrashGameView::StopBackgroundMusic() {
  if (BackgroundMusic) audio::SharedAudioManager().Stop(BackgroundMusic->PlayingPath());
}

}  // namespace qs::crash
