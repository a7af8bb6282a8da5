/*
 * Turns what happens on the game's screen into backend requests, and carries the outcomes back to
 * the screen, the client's game session and the analytics. A bet goes through PlaceBet and is
 * later settled by CashOut or SettleLostBet, which share Settle. Rounds that were only watched are
 * recorded instead. The requests are coroutines that can outlive the screen, so the code checks
 * _screen again after waiting. Start has to come before the other calls that need a screen, and
 * Destroy sets _screen to null without stopping a settlement.
 */
#include "client/features/crash/game/impl/crash_game_player.h"

#include <algorithm>
#include <utility>

#include "base/exception.h"
#include "client/core/app/catch_up.h"
#include "client/core/errors/error.h"
#include "client/core/errors/error_reporter.h"
#include "client/core/network/account_in_use.h"
#include "client/core/network/api_exception.h"
#include "client/core/network/network_reachability.h"
#include "client/core/network/web_request_exceptions.h"
#include "client/features/crash/game/crash_game_debug_manager.h"
#include "client/features/crash/game/crash_game_event_provider.h"
#include "client/features/crash/game/crash_game_tutorial_manager.h"
#include "client/features/crash/game/crash_game_view.h"
#include "client/features/crash/game/crash_game_view_model.h"
#include "client/features/crash/game/impl/crash_game_free_game_model.h"
#include "client/features/crash/game/impl/crash_game_rounds_provider.h"
#include "client/features/crash/game/impl/crash_game_view_provider.h"
#include "client/features/crash/game_player_audio.h"
#include "client/features/crash/impl/crash_game_analytics_model.h"
#include "client/features/slots/player/game_balance_provider.h"
#include "engine/waits.h"

namespace qs::crash {
namespace {

// The one refusal that OnBetFailed treats as an ordinary outcome and not as an error.
constexpr int kInsufficientBalanceCode = 4005;

// Before a settlement is repeated. The pause doubles each time.
const TimeSpan kShortestPause = TimeSpan::FromSeconds(2);
// The pauses are 2, 4, 8, 16, 32 and then 60 seconds, since 64 would exceed this.
const TimeSpan kLongestPause = TimeSpan::FromSeconds(60);

[[noreturn]] void ThrowOnlyByHand() { throw InvalidOperationException("The crash game is played on its own screen."); }

// Null if the request succeeds.
Task<std::exception_ptr> FailureOf(Task<> request) {
  // The exception is handed back as a value because C++ allows no co_await inside a catch block,
  // and the callers have to wait again after a failure.
  try {
    co_await request;
  } catch (...) {
    co_return std::current_exception();
  }
  co_return nullptr;
}

// Only a refusal is an answer. Anything else may have broken off, or come from something in front of the backend.
bool HasBackendNotAnswered(const std::exception_ptr& failure) {
  // An ApiException is an answer whatever its code, a bare protocol error only below 500: a 404
  // ends the repeats, a 503 does not. A null failure gives false, so success ends them too.
  const auto* refusal = As<network::WebRequestProtocolException>(failure);
  const bool isRefused = As<network::ApiException>(failure) || (refusal && refusal->ResponseCode < 500);
  return failure && !isRefused;
}

}  // namespace

// The account's id is taken now, so that RepeatUntilAnswered can later tell whether another player
// has signed in.
CrashGamePlayer::CrashGamePlayer(CrashGamePlayerConfiguration configuration,
                                 std::shared_ptr<CrashGameViewModel> viewModel)
    : _accountId(_account.Id()), _configuration(std::move(configuration)), _viewModel(std::move(viewModel)) {}

// The view model gets its rounds and earlier results before the screen is initialized with it. The
// screen must exist before ListenToScreen, which uses it without a check.
void CrashGamePlayer::Start() {
  _viewModel->SetRoundsData(_rounds.Rounds());
  PadPreviousMultipliers();
  _screen = _views.GetView();
  _screen->Initialize(_viewModel);
  ListenToScreen();
  ListenToClient();
}

void CrashGamePlayer::ListenToScreen() {
  _screen->HomePressed += {this, [this] { HomeButtonPressed(); }};
  _screen->InfoButtonPressed += {this, &CrashGamePlayer::OpenHelp};
  _screen->BetChanged += {this, [this](std::int64_t bet) { _viewModel->BetConfiguration->ReportCurrentTotalBet(bet); }};
  _screen->CountdownStarted += {this, [this] { _events.CountdownStarted(); }};
  _screen->BetPlaced += {this, &CrashGamePlayer::OnBetPlaced};
  _screen->BetForNextRoundPressed += {this, &CrashGamePlayer::OnBetForNextRoundPressed};
  _screen->BetPlacedForNextRound += {this, &CrashGamePlayer::OnBetPlacedForNextRound};
  _screen->RoundStarted += {this, &CrashGamePlayer::OnRoundStarted};
  _screen->CashOutPressed += {this, &CrashGamePlayer::OnCashOutPressed};
  _screen->GrandMultiplierReached += {this, &CrashGamePlayer::OnGrandMultiplierReached};
  _screen->PlayerCrashed += {this, &CrashGamePlayer::OnPlayerCrashed};
  _screen->PlayerWin += {this, [this](std::int64_t win) { _events.PlayerWin(win); }};
  _screen->RoundEnded += {this, &CrashGamePlayer::OnRoundEnded};
  _screen->RequestRounds += {this, &CrashGamePlayer::RequestMoreRounds};
  _screen->RoundsDataUnavailable += {this, &CrashGamePlayer::OnRoundsDataUnavailable};
}

// After the game is closed, the screen is null and these do nothing.
void CrashGamePlayer::ListenToClient() {
  // Makes a handler out of a method of the screen. It looks at _screen when the event fires and
  // not when it is subscribed, which is why it falls silent after Destroy.
  const auto tell = [this]<class... Value>(void (ICrashGameView::*operation)(Value...)) {
    return [this, operation](Value... value) {
      if (_screen) (_screen.get()->*operation)(value...);
    };
  };
  _balance.Balance().Bind({this, tell(&ICrashGameView::ReportBalanceStatus)});
  _tutorials.ShowTutorial += {this, tell(&ICrashGameView::Pause)};
  _tutorials.CloseTutorial += {this, tell(&ICrashGameView::UnPause)};
  _tutorials.GuidedTutorialViewed += {this, &CrashGamePlayer::OnTutorialViewed};
  _freeGame.FreeGameAvailabilityChanged += {this, tell(&ICrashGameView::SetFreeGameAvailability)};
  _network.ReachabilityChanged += {this, tell(&ICrashGameView::NetworkAvailabilityChanged)};
  _audio.PlayGameBackgroundMusic += {this, tell(&ICrashGameView::PlayBackgroundMusic)};
  _audio.StopGameBackgroundMusic += {this, tell(&ICrashGameView::StopBackgroundMusic)};
  _rounds.RoundsUpdated += {this, &CrashGamePlayer::OnRoundsUpdated};
  _debug.GenerateMultipliers += {this, &CrashGamePlayer::OnTestMultipliersWanted};
  _debug.SetTestMultipliersForNextRounds +=
      {this, [this](const std::deque<float>& multipliers) {
         _viewModel->MultiplierGenerator->SetMultipliersForUpcomingRounds(multipliers);
       }};
  _debug.SetRoundsData += {this, [this](const CrashGameRounds& rounds) { _viewModel->SetRoundsData(rounds); }};
}

// A new player has not seen enough rounds to fill the list of results.
void CrashGamePlayer::PadPreviousMultipliers() {
  constexpr std::size_t kShown = CrashGameViewModel::MaxPreviousResultCount - 1;
  // If the history could not be fetched, a short list says nothing about the player, and padding
  // it would record invented results.
  if (!_service.CrashGameHistory().CouldRetrievePreviousMultipliers) return;
  auto& multipliers = _viewModel->PreviousMultipliers;
  if (multipliers.size() >= kShown) return;
  while (multipliers.size() < kShown) {
    // A draw below the model's minimum is lifted to it.
    multipliers.push_back(std::max(_viewModel->MultiplierGenerator->GetRandomMultiplier(), _viewModel->MinMultiplier));
  }
  // Sends the whole list, old results and padding together. Nothing here waits for the outcome.
  _service.RecordCrashGameHistory(_configuration.Session, multipliers).Ignore();
}

Rectangle CrashGamePlayer::RenderRect() const { return _viewModel->RenderRect; }

std::shared_ptr<slots::IBetConfiguration> CrashGamePlayer::BetConfiguration() const {
  return _viewModel->BetConfiguration;
}

void CrashGamePlayer::SetBet(std::int64_t totalBet) {
  if (_screen) _screen->SetBet(totalBet);
}

void CrashGamePlayer::SetMinMaxBets(std::int64_t minBet, std::int64_t maxBet) {
  if (_screen) _screen->SetMinMaxBets(minBet, maxBet);
}

void CrashGamePlayer::Spin() { ThrowOnlyByHand(); }
void CrashGamePlayer::TriggerFeature(int) { ThrowOnlyByHand(); }
void CrashGamePlayer::SetSpeed(float) { ThrowOnlyByHand(); }

// What was sent continues, because it settles the player's coins.
Task<> CrashGamePlayer::Destroy() {
  CloseHelp();
  // _screen is null before Dispose runs, so whatever Dispose sets off already finds the game
  // closed.
  if (const auto screen = std::exchange(_screen, nullptr)) screen->Dispose();
  // Start hands these rounds to the view model, so leftovers would show up in the next game.
  _rounds.ClearRounds();
  return Task<>::FromResult();
}

// The balance does not matter for a free game. A wager of exactly the balance is still affordable.
bool CrashGamePlayer::CanAfford(std::int64_t wager, bool isFreeGame) const {
  return isFreeGame || _balance.Balance().Value() >= wager;
}

void CrashGamePlayer::OnBetPlaced(BetPlacedPayload bet) {
  if (!CanAfford(bet.Wager, bet.IsFreeGame)) {
    BalanceInsufficient();
    if (_screen) _screen->PlaceBetFailure(false);
    return;
  }
  // With a wager of 0 no play or spin begins, but the request is sent all the same.
  if (bet.Wager > 0) {
    _isPlaying = true;
    PlayStarted();
    SpinStarted({.CoinsWithdrawn = CoinsFor(bet)});
  }
  Spawn(PlaceBet(bet, BetRound::Current));
}

// Only checks the balance and reports that play has started. The bet itself is sent by
// OnBetPlacedForNextRound.
void CrashGamePlayer::OnBetForNextRoundPressed(std::int64_t wager, bool isFreeGame) {
  if (CanAfford(wager, isFreeGame)) return PlayStarted();
  BalanceInsufficient();
  if (_screen) _screen->PlaceBetForNextRoundFailure(false);
}

// Leaves out the balance check and PlayStarted, because OnBetForNextRoundPressed does both.
void CrashGamePlayer::OnBetPlacedForNextRound(BetPlacedPayload bet) {
  _isPlaying = true;
  SpinStarted({.CoinsWithdrawn = CoinsFor(bet)});
  Spawn(PlaceBet(bet, BetRound::Next));
}

// Sends the bet once and shows the outcome, then makes sure that no coins are lost on a bet that
// is not played. If the first attempt times out and a repeat succeeds, the backend holds coins for
// a bet the screen has given up, so they are refunded through Settle. If the backend refuses the
// bet, it took nothing and no refund follows.
Task<> CrashGamePlayer::PlaceBet(BetPlacedPayload bet, BetRound round) {
  // Kept as a function so that a repeat sends the identical bet.
  const Request place = [this, bet] { return _service.PlaceBet(_configuration.Session, bet); };
  const auto failure = co_await FailureOf(place());
  if (!failure && bet.IsFreeGame) _freeGame.ConsumeFreeGame();
  const bool isPlayed = !failure && _screen;
  if (_screen) ShowBet(bet, round, failure);
  // A free game costs no coins, so there is nothing to refund when it fails.
  if (isPlayed || bet.IsFreeGame) co_return;
  // The game has closed or goes on without the bet, but the backend may have taken the coins.
  if (!co_await RepeatUntilAnswered(place, failure)) co_await Settle(_viewModel->RefundOf(bet));
}

void CrashGamePlayer::ShowBet(const BetPlacedPayload& bet, BetRound round, std::exception_ptr failure) {
  const bool isForNext = round == BetRound::Next;
  if (!failure) {
    return isForNext ? _screen->PlaceBetForNextRoundSuccessful(bet.IsFreeGame)
                     : _screen->PlaceBetSuccessful(bet.IsFreeGame);
  }
  isForNext ? _screen->PlaceBetForNextRoundFailure(bet.IsFreeGame) : _screen->PlaceBetFailure(bet.IsFreeGame);
  // Comes last because an error can lead to the lobby, and the lines above use _screen without a
  // check.
  OnBetFailed(failure);
}

void CrashGamePlayer::OnRoundStarted(RoundStartedPayload round) {
  _analytics.LogRoundStarted(round.HasBetForRound(), round.Wager, Location());
}

void CrashGamePlayer::OnCashOutPressed(CashOutPayload cashOut) { Spawn(CashOut(cashOut)); }

// A watched round is only recorded. A bet still running is cashed out without a press of the
// button, and one already cashed out needs no second settlement.
void CrashGamePlayer::OnGrandMultiplierReached(GrandMultiplierReachedPayload reached) {
  if (!reached.DidPlayerParticipate()) {
    Spawn(RecordCrash(reached.Multiplier.TargetMultiplier));
  } else if (!reached.HasCashedOutInCurrentRound) {
    Spawn(CashOut(reached));
  }
}

void CrashGamePlayer::OnPlayerCrashed(CrashPayload crash) {
  if (!_screen) return;  // it lives on until the end of the frame in which the game closes
  // The cash-out has settled this bet already, so the screen gets its success without another
  // request.
  if (crash.PlayerCashedOutBeforeCrash) return _screen->CrashReportSuccessful();
  Spawn(crash.PlayerDidNotBet() ? RecordCrash(crash.Multiplier.TargetMultiplier) : SettleLostBet(crash));
}

// Serves wins, losses and refunds alike. An unanswered first attempt is reported to the player at
// once, while the repeats go on behind it. The game may be closed by the time this returns, so
// callers check _screen before they use it.
Task<std::exception_ptr> CrashGamePlayer::Settle(CashOutPayload settled) {
  const Request settle = [this, settled] { return _service.SettleBet(_configuration.Session, settled); };
  auto failure = co_await FailureOf(settle());
  if (HasBackendNotAnswered(failure)) ErrorOccured(failure);  // leads to the lobby
  failure = co_await RepeatUntilAnswered(settle, failure);
  // No game screen is left to show the new coins, so the client is asked to show its balances.
  if (!failure && !_screen) _catchUp.ShowBalances();
  co_return failure;
}

// The player's coins depend on it, so it is repeated until the backend answers, even after the game is closed. The
// backend recognises it by the bet's timestamp.
Task<std::exception_ptr> CrashGamePlayer::RepeatUntilAnswered(Request request, std::exception_ptr failure) {
  // The body is skipped if the first attempt succeeded or was refused.
  for (TimeSpan pause = kShortestPause; HasBackendNotAnswered(failure);
       pause = std::min(pause + pause, kLongestPause)) {
    co_await Delay(pause);
    // While no account is known, there is no id to compare and nobody to send the request for.
    co_await WaitUntil([this] { return _account.IsKnown(); });
    // A request under another account would touch the wrong player's coins. The last failure is
    // returned, so the caller does not take the bet as settled.
    if (_account.Id() != _accountId) break;
    failure = co_await FailureOf(request());
  }
  co_return failure;
}

Task<> CrashGamePlayer::CashOut(CashOutPayload cashOut) {
  // Done before the wait, so the next round does not depend on how long the settlement takes.
  _viewModel->QueueNextRound();
  const auto failure = co_await Settle(cashOut);
  if (!_screen) co_return;
  if (failure) {
    _screen->CashOutFailure();
    OnBetFailed(failure);
    co_return;
  }
  _screen->CashOutSuccessful();
  RequestMoreRounds();
  PlayEnded();
}

Task<> CrashGamePlayer::SettleLostBet(CrashPayload crash) {
  // Logged before the request, while the state of the network is still that of the crash.
  if (!_network.IsInternetReachable()) _analytics.LogBetLostConnectivity(crash.Wager, Location(), ItemId());
  _viewModel->QueueNextRound();
  // A loss travels in the same payload as a cash-out. The fields that are not named here keep
  // their defaults.
  const CashOutPayload lost{.Multiplier = crash.Multiplier,
                            .Wager = crash.Wager,
                            .UseFreeGame = crash.UseFreeGame,
                            .Timestamp = crash.Timestamp};
  const auto failure = co_await Settle(lost);
  if (!_screen) co_return;
  if (failure) {
    _screen->CrashReportFailure();
    OnBetFailed(failure);
    co_return;
  }
  _screen->CrashReportSuccessful();
  RequestMoreRounds();
}

// So that the list of results also has the rounds that the player only watched. Without it, the list is shorter.
Task<> CrashGamePlayer::RecordCrash(float multiplier) {
  _viewModel->QueueNextRound();
  // A failure is neither shown nor repeated, because no coins depend on it.
  const auto failure = co_await FailureOf(_service.RecordCrashGameHistory(_configuration.Session, {multiplier}));
  if (!failure && _screen) RequestMoreRounds();
}

void CrashGamePlayer::OnRoundEnded(RoundEndedPayload round) {
  const CrashGameMultiplierPayload& reached = round.MultiplierPayload;
  _analytics.LogRoundEnded(round.HasBetForRound, reached.CurrentMultiplier, reached.TargetMultiplier, Location());
  // With a bet waiting for the next round, play goes on and only this spin ends.
  if (!round.HasBetForNextRound) PlayEnded();
  EndSpin(round.Win);
}

// Too low a balance ends the play and the spin with a win of 0 and tells the player. Any other
// failure, refusals included, goes to ErrorOccured.
void CrashGamePlayer::OnBetFailed(std::exception_ptr failure) {
  const auto* const refusal = As<network::ApiException>(failure);
  if (!refusal || refusal->ErrorCode != kInsufficientBalanceCode) return ErrorOccured(failure);
  PlayEnded();
  EndSpin(0);
  BalanceInsufficient();
}

// _isPlaying is cleared only after SpinEnded is raised, just as it is set before SpinStarted, so
// it is true around both.
void CrashGamePlayer::EndSpin(std::int64_t win) {
  SpinEnded({win});
  _isPlaying = false;
}

// Nobody waits for the request here. New rounds reach the game through OnRoundsUpdated.
void CrashGamePlayer::RequestMoreRounds() {
  if (_viewModel->ShouldRequestForMoreRounds()) Spawn(_service.GetCrashGameProgress(_configuration.Session.GameId));
}

void CrashGamePlayer::OnRoundsUpdated(const CrashGameRounds& rounds) {
  // The screen must not be told that rounds have come when the update holds none.
  if (rounds.empty() || !_screen) return;
  _viewModel->QueueRounds(rounds);
  _screen->RoundsDataFetchSuccessful();
}

void CrashGamePlayer::OnRoundsDataUnavailable() {
  if (!_rounds.IsPlayersFailSafeEnabled()) {
    return ErrorOccured(
        std::make_exception_ptr(InvalidOperationException("Could not start round, round data was not available")));
  }
  _analytics.LogPlayersFailSafeActivated();
  _errors.ReportNewRelicHandledException(errors::Error("CRASH_GAME_PLAYERS_FAIL_SAFE_ACTIVATED", "ERROR_GENERIC_TITLE"),
                                         errors::ErrorSeverity::Silent);
  // This raises RoundsUpdated, so generated rounds reach the screen through OnRoundsUpdated like
  // pushed ones.
  _rounds.GenerateRoundsLocally(_viewModel->BetConfiguration->AllBets());
}

void CrashGamePlayer::OpenHelp() {
  // Pressing the button again while the help is open must not replace a view that still has to be
  // disposed.
  if (_help) return;
  _help = _views.GetTutorialView();
  _help->Initialize();
  _help->OnInfoViewClosed += {this, &CrashGamePlayer::CloseHelp};
  _help->TutorialViewed += {this, &CrashGamePlayer::OnTutorialViewed};
}

void CrashGamePlayer::CloseHelp() {
  // Runs from the view's own event as well as from Destroy. The member is cleared first, so a
  // second call does nothing, and the local pointer keeps the view alive until Dispose returns.
  if (const auto help = std::exchange(_help, nullptr)) help->Dispose();
}

void CrashGamePlayer::OnTutorialViewed() {
  // The tutorial manager can raise this too, even after the game is closed, and then it is not
  // logged.
  if (_screen) _analytics.LogGuidedTutorialViewed(Location(), ItemId());
}

void CrashGamePlayer::OnTestMultipliersWanted(int count) {
  if (!_screen) return;
  std::vector<CrashGameTestMultiplierData> draws;
  // The debug draw leaves the queued test multipliers alone, so looking at samples does not use
  // them up. A count of 0 gives an empty list.
  for (int i = 0; i < count; ++i) draws.push_back(_viewModel->MultiplierGenerator->GetRandomMultiplierForDebug());
  _debug.SetTestMultipliers(std::move(draws));
}

// An internal name of "abc" and a game id of 12 give "abc-12".
std::string CrashGamePlayer::Location() const { return _configuration.InternalName + "-" + ItemId(); }

}  // namespace qs::crash
