/*
 * Keeps running totals of a round and writes them to four texts. The totals go on counting while
 * the network is lost, so that recovery can show them without asking anyone. SetRoundStart begins
 * a round from zero, SetRoundInProgress switches the headers, and the joins and cash-outs add to
 * the sums.
 */
#include "client/features/crash/players/ui/crash_game_players_panel_summary_view.h"

#include <utility>

#include "client/core/utils/currency_format_util.h"

namespace qs::crash {
namespace {

std::string Shrunk(std::int64_t coins) { return utils::CurrencyFormatUtil::Format(coins, true); }

}  // namespace

void CrashGamePlayersPanelSummaryView::ResetRound(int players, std::int64_t bet) {
  _players = players;
  _bet = bet;
  _cashedOut = 0;
  _win = 0;
  // The flag is lifted for these two writes, so the texts get real numbers even during a network
  // loss, and is put back afterwards.
  const bool isWaiting = std::exchange(_isWaiting, false);
  ShowPlayersAndBet();
  ShowCashedOutAndWin();
  _isWaiting = isWaiting;
  ShowRunningRound(false);
}

void CrashGamePlayersPanelSummaryView::ShowRunningRound(bool isRunning) {
  // The two headers exclude each other: the bet total is headed before the round runs, the win
  // total while it runs.
  TotalBetHeader->SetActive(!isRunning);
  TotalWinHeader->SetActive(isRunning);
  CashedOutSection->SetActive(isRunning);
}

void CrashGamePlayersPanelSummaryView::ShowPlayersAndBet() {
  Write(*TotalPlayers, std::to_string(_players));
  Write(*TotalBet, Shrunk(_bet));
}

void CrashGamePlayersPanelSummaryView::ShowCashedOutAndWin() {
  Write(*CashedOutPlayers, std::to_string(_cashedOut));
  Write(*TotalWin, Shrunk(_win));
}

void CrashGamePlayersPanelSummaryView::SetRoundStart(int players, std::int64_t bet) {
  ResetRound(players, bet);
  // Not a mere repeat of ResetRound, for the waiting flag is back in force. With 3 players during
  // a network loss, the count is first written as "3" and then as "...", while the cashed-out
  // count stays "0".
  ShowPlayersAndBet();
}

void CrashGamePlayersPanelSummaryView::SetRoundInProgress(int players) {
  _players = players;
  ShowCashedOutAndWin();
  ShowRunningRound(true);
}

void CrashGamePlayersPanelSummaryView::PlayerJoinedRound(std::int64_t bet) {
  TotalPlayers->SetText(std::to_string(++_players));
  _bet += bet;
  Write(*TotalBet, Shrunk(_bet));
}

void CrashGamePlayersPanelSummaryView::PlayerCashedOut(std::int64_t win) {
  ++_cashedOut;
  _win += win;
  ShowCashedOutAndWin();
}

void CrashGamePlayersPanelSummaryView::ShowWaitingForNetwork(bool resetsView) {
  _isWaiting = true;
  // A reset view only goes back to its state before a round and keeps its texts. Otherwise all
  // four texts turn to the placeholder at once, as the flag is already set.
  if (resetsView) return ShowRunningRound(false);
  ShowPlayersAndBet();
  ShowCashedOutAndWin();
}

void CrashGamePlayersPanelSummaryView::SetPlayersAfterNetworkRecovery(bool resetsView) {
  // Cleared before the writes below, which would otherwise put the placeholder back. After a reset
  // the old totals are not written, and the texts wait for the next change.
  _isWaiting = false;
  if (resetsView) return;
  ShowPlayersAndBet();
  ShowCashedOutAndWin();
}

}  // namespace qs::crash
