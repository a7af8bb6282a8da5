/*
 * Shows who plays the round, one row for each player, and keeps the summary in step.
 * SetPlayersForRound builds the rows in order of bets, AddPlayerToRound may add the current
 * player, and StartRound switches them all to the running state. Each cash-out then moves a row
 * towards the top of the scene, while _rows keeps its order by bets.
 */
#include "client/features/crash/players/ui/crash_game_players_list_view.h"

#include <algorithm>
#include <functional>
#include <utility>

#include "client/features/crash/game/crash_game_multiplier_generator.h"

namespace qs::crash {

void CrashGamePlayersListView::OnCreated() {
  HideList->Clicked += {this, &CrashGamePlayersListView::Collapse};
  ShowList->Clicked += {this, &CrashGamePlayersListView::Expand};
}

void CrashGamePlayersListView::Expand() { Animation->SetBool("Expand", true); }

void CrashGamePlayersListView::Collapse() {
  Animation->SetBool("Expand", false);
  VisibilityChanged(false);
}

void CrashGamePlayersListView::SetPlayersForRound(const CrashGameRound& round) {
  ResetList();
  SetPlayersListVisibility(true);
  // Sorts a copy, because the round is shared and its own order must not change. Equal bets keep
  // the order they had.
  auto players = round.Players;
  std::ranges::stable_sort(players, std::greater(), [](const auto& each) { return each->Wager; });
  std::int64_t bets = 0;
  for (const auto& each : players) bets += each->Wager;
  Summary->SetRoundStart(static_cast<int>(players.size()), bets);
  for (const auto& each : players) _rows.emplace_back(&CreateRow(each));
}

CrashGamePlayerView& CrashGamePlayersListView::CreateRow(std::shared_ptr<const CrashGameRoundPlayer> player) {
  // Must be chosen before the player is moved into the row below.
  const auto& original = player->IsCurrentPlayer ? CurrentPlayer : OtherPlayer;
  CrashGamePlayerView& row = original.Create(&Rows->Owner());
  row.ShowRoundStartingView(std::move(player));
  return row;
}

void CrashGamePlayersListView::AddPlayerToRound(std::shared_ptr<const CrashGameRoundPlayer> player) {
  Summary->PlayerJoinedRound(player->Wager);
  // Stops at the first smaller bet, so a newcomer goes below equal ones: 100 joining 500, 500, 100
  // gets index 3.
  const auto below =
      std::ranges::find_if(_rows, [&](const auto& each) { return each->Player().Wager < player->Wager; });
  const auto place = static_cast<int>(below - _rows.begin());
  CrashGamePlayerView& row = CreateRow(std::move(player));
  // A place in _rows matches the place in the scene only until somebody cashes out, so players
  // have to join before that.
  row.Owner().SetSiblingIndex(place);
  _rows.insert(below, &row);
}

void CrashGamePlayersListView::StartRound() {
  Summary->SetRoundInProgress(static_cast<int>(_rows.size()));
  for (const auto& each : _rows) each->ShowRoundInProgressView();
}

// His multiplier must already be in the shared player record, as CashOut reads it from there.
// Nothing happens if he does not play.
void CrashGamePlayersListView::CurrentPlayerCashedOut() {
  const auto row = std::ranges::find_if(_rows, [](const auto& each) { return each->Player().IsCurrentPlayer; });
  if (row != _rows.end()) CashOut(**row);
}

void CrashGamePlayersListView::PlayersCashedOut(float multiplier) {
  std::vector<CrashGamePlayerView*> leaving;
  for (const auto& each : _rows) {
    const float reached = each->Player().Multiplier;
    // Takes everybody whose multiplier has been reached, so a skipped step loses no one. Those
    // without a multiplier and those already cashed out are left alone.
    if (reached > 0 && reached <= multiplier && !each->IsCashedOut()) leaving.push_back(each.Get());
  }
  // From the lowest to the highest, so the summary and the rows change in the order in which the
  // multipliers were passed.
  std::ranges::stable_sort(leaving, {}, [](const auto* each) { return each->Player().Multiplier; });
  for (auto* const each : leaving) CashOut(*each);
}

// The highest multiplier comes to the top.
void CrashGamePlayersListView::CashOut(CrashGamePlayerView& row) {
  const CrashGameRoundPlayer& player = row.Player();
  // The new index is the number of cashed-out rows with a higher multiplier: 1.52 goes to index 1
  // if 1.53 and 1.50 are out. With a tie, the later row goes on top.
  row.Owner().SetSiblingIndex(static_cast<int>(std::ranges::count_if(
      _rows, [&](const auto& each) { return each->IsCashedOut() && each->Player().Multiplier > player.Multiplier; })));
  Summary->PlayerCashedOut(CrashGameWinAmountCalculator::CalculateWinAmount(player.Multiplier, player.Wager));
  row.ShowCashedOutView();
}

void CrashGamePlayersListView::ShowOnlyPlayersWhoCashedOut() {
  for (const auto& each : _rows) {
    if (!each->IsCashedOut()) each->Hide();
  }
}

void CrashGamePlayersListView::ShowWaitingForNetwork(bool resetsSummary) {
  Summary->ShowWaitingForNetwork(resetsSummary);
  SetPlayersListVisibility(false);
}

void CrashGamePlayersListView::ShowRecoveredFromNetwork(bool resetsView) {
  Summary->SetPlayersAfterNetworkRecovery(resetsView);
  // After a reset the list stays invisible until SetPlayersForRound fills it for the next round.
  if (!resetsView) SetPlayersListVisibility(true);
}

// Scaled instead of deactivated, so that the rows' animations go on.
void CrashGamePlayersListView::SetPlayersListVisibility(bool isVisible) {
  Rows->SetLocalScale({1, isVisible ? 1.0f : 0.0f, 1});
}

void CrashGamePlayersListView::ResetList() {
  // Destroyed at once, because new rows are added under the same parent right away and old ones
  // would distort the sibling indexes.
  for (const auto& each : std::exchange(_rows, {})) DestroyNow(each->Owner());
}

}  // namespace qs::crash
