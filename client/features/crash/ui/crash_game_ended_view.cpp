/*
 * Shows how a round ended, as a loss, a win, or a crash followed by the win. The result stays up
 * until ShowState() sees the countdown or a waiting state.
 */
#include "client/features/crash/ui/crash_game_ended_view.h"

#include "base/format.h"
#include "client/features/crash/game/crash_game_view_model.h"

namespace qs::crash {

void CrashGameEndedView::ShowState(CrashGameState state) {
  if (state != CrashGameState::CountdownForRestart && !IsWaiting(state)) return;
  WinContainer->SetActive(false);
  LoseContainer->SetActive(false);
}

void CrashGameEndedView::SetResults(CrashGameResult result) {
  if (result.IsGrandMultiplierReached) {
    // At a grand multiplier of 1000, a cash-out at 1000 counts as paid there, but one at 2.5 shows
    // the ordinary win. Without a win, the grand multiplier shows and the amount is hidden.
    const bool isPaidThere = result.Multiplier <= result.CashOutMultiplier;
    ShowWin(result, isPaidThere || !result.IsWinning);
  } else if (result.IsWinning) {
    StartRoutine(ShowCrashAndThenWin(result));
  } else {
    ShowCrash(result);
  }
}

// Takes the result by value, because the routine goes on after SetResults() has returned.
// RoundEndResultViewShown is raised twice on this path.
Routine CrashGameEndedView::ShowCrashAndThenWin(CrashGameResult result) {
  ShowCrash(result);
  co_yield Wait::ForSeconds(CrashGameViewModel::SecondsToShowWin);
  ShowWin(result, false);
}

void CrashGameEndedView::ShowCrash(const CrashGameResult& result) {
  RoundEndResultViewShown();
  LoseText->SetText(Format("{0:F2}", result.Multiplier));
  LoseContainer->SetActive(true);
}

void CrashGameEndedView::ShowWin(const CrashGameResult& result, bool isAtGrandMultiplier) {
  RoundEndResultViewShown();
  // Needed after ShowCrash(), whose container would otherwise stay visible beside the win.
  LoseContainer->SetActive(false);
  WinContainer->SetActive(true);
  GrandMultiplierContainer->SetActive(isAtGrandMultiplier);
  WinMultiplierContainer->SetActive(!isAtGrandMultiplier);
  WinAmountContainer->SetActive(result.IsWinning);
  const std::string reached = Format(result.IsGrandMultiplierReached ? "{0:F0}" : "{0:F2}", result.Multiplier);
  GrandMultiplierText->SetText(reached);
  CrashMultiplierText->SetText(reached);
  WinMultiplierText->SetText(Format("{0:F2}", result.CashOutMultiplier));
  WinAmountText->SetText(Format("{0:N0}", result.WinAmount));
}

}  // namespace qs::crash
