/*
 * Keeps the chosen bet and decides which buttons show and which can be tapped. The bet is held
 * both as an amount and as an index into the ladder of bets; the player's choices move the index,
 * while ShowBet() alone changes only the amount. Initialize() has to come first, since the other
 * methods read the ladder from the view model. ShowState() then derives the buttons from the
 * round, the bet and the cash-out, and OnUpdate() ends the pause that follows a vanished cash-out
 * button.
 */
#include "client/features/crash/ui/crash_game_bet_panel.h"

#include <algorithm>
#include <utility>

#include "base/format.h"
#include "client/features/crash/game/crash_game_view_model.h"

namespace qs::crash {
namespace {

void ShowButton(Button& button, bool isShown, bool isUsable) {
  button.Owner().SetActive(isShown);
  button.Interactable = isUsable;
}

}  // namespace

void CrashGameBetPanel::Initialize(std::shared_ptr<CrashGameViewModel> viewModel) {
  _viewModel = std::move(viewModel);
  Plus->Clicked += {this, [this] { ChooseBet(_index + 1); }};
  Minus->Clicked += {this, [this] { ChooseBet(_index - 1); }};
  Max->Clicked += {this, &CrashGameBetPanel::ChooseMaxBet};
}

void CrashGameBetPanel::SetBet(std::int64_t bet) {
  // A negative index, meaning no match, becomes the lowest rung, so at() does not throw unless the
  // ladder is empty.
  _index = std::max(_viewModel->BetConfiguration->FindClosestBetIndex(bet), 0);
  ShowBet(_viewModel->BetConfiguration->AllBets().at(_index));
}

void CrashGameBetPanel::ResetBet() { SetBet(_viewModel->BetConfiguration->TotalBet()); }

void CrashGameBetPanel::ShowBet(std::int64_t bet) {
  _bet = bet;
  BetText->SetText(Format("{0:N0}", bet));
  UnaffordableBetText->SetText(Format("{0:N0}", bet));
  RefreshBet();
}

void CrashGameBetPanel::SetBalance(std::int64_t balance) {
  _balance = balance;
  RefreshBet();
}

void CrashGameBetPanel::RefreshBet() {
  BetText->Owner().SetActive(_balance >= _bet);
  UnaffordableBetText->Owner().SetActive(_balance < _bet);
  const auto& bets = *_viewModel->BetConfiguration;
  // Both index and amount are checked, because a free game's bet may lie on no rung and leave the
  // index where it was.
  Plus->Interactable = _canChooseBet && _index + 1 < std::ssize(bets.AllBets()) && _bet < bets.MaxBet();
  Max->Interactable = *Plus->Interactable;
  Minus->Interactable = _canChooseBet && _index > 0 && _bet > bets.MinBet();
}

// The index has to be on the ladder, or at() throws. RefreshBet() sees to that by disabling plus
// and minus at the ends.
void CrashGameBetPanel::ChooseBet(int index) {
  _index = index;
  const std::int64_t bet = _viewModel->BetConfiguration->AllBets().at(index);
  BetChanged(bet);
  ShowBet(bet);
  _rest.End();  // he means the next round
  RefreshRest();
}

// Picks the highest rung that the balance and the maximum allow. With rungs 10, 20, 50 and 100,
// all within the limits, a balance of 60 gives 50. A balance of 5 is raised to the minimum, 10,
// and gives the lowest rung.
void CrashGameBetPanel::ChooseMaxBet() {
  const auto& bets = *_viewModel->BetConfiguration;
  const std::int64_t highest = std::max(std::min(_balance, bets.MaxBet()), bets.MinBet());
  int index = static_cast<int>(bets.AllBets().size()) - 1;
  while (index > 0 && bets.AllBets()[index] > highest) --index;
  ChooseBet(index);
}

void CrashGameBetPanel::ShowState(CrashGameState state, CrashGameBet bet, CashOutState cashOut, bool isBetOpen) {
  using enum BetPlacedState;
  // Read before ShowButton() changes it; the comparison further down needs the old value.
  const bool couldCashOut = CashOut->Owner().IsActive();
  const bool isCountdown = state == CrashGameState::CountdownForRestart;
  const bool isRound = state == CrashGameState::Running || state == CrashGameState::Ended;
  const bool canBet = bet.State == None;
  // An open choice fits either round, whereas a placed bet shows only the button of its own round.
  // An accepted bet matches neither.
  const bool isForThisRound = canBet || bet.State == PlacedForCurrentRound;
  const bool isForNextRound = canBet || bet.State == PlacedForNextRound;
  const bool isAccepted = bet.State == AcceptedForCurrentRound;

  ShowButton(*PlaceBet, isCountdown && isForThisRound && !bet.IsFreeGame, canBet);
  ShowButton(*FreeGame, (isCountdown || IsWaiting(state)) && isForThisRound && bet.IsFreeGame, isCountdown && canBet);
  PlaceNextBet->Owner().SetActive(isRound && isForNextRound && !bet.IsFreeGame);
  NextFreeGame->Owner().SetActive(isRound && isForNextRound && bet.IsFreeGame);
  ShowButton(*CashOut, isRound && isAccepted, state == CrashGameState::Running && cashOut == CashOutState::None);
  BetAccepted->SetActive(isCountdown && isAccepted);
  Starting->SetActive(state == CrashGameState::Starting || IsWaiting(state));
  // On a slow network, the player taps "Cash out" again. The bet on the next round appears in its place.
  if (couldCashOut && !CashOut->Owner().IsActive()) _rest.Begin();
  _canBet = canBet;
  // Follows both _rest.Begin() and the new _canBet, as it combines the two.
  RefreshRest();
  // With no bet, the player may always leave. With one, he may do so only while the game is
  // waiting and the bet is not open.
  Home->Interactable = canBet || (IsWaiting(state) && !isBetOpen);
  Info->Interactable = *Home->Interactable;

  _canChooseBet = canBet && !bet.IsFreeGame;
  RefreshBet();
}

void CrashGameBetPanel::OnUpdate(float seconds) {
  if (_rest.Advance(seconds)) RefreshRest();
}

void CrashGameBetPanel::RefreshRest() {
  PlaceNextBet->Interactable = _canBet && !_rest.IsOn();
  NextFreeGame->Interactable = *PlaceNextBet->Interactable;
}

}  // namespace qs::crash
