/*
 * Leads one row through the round: name and bet, then dots, then the multiplier reached.
 * ShowRoundStartingView must come first, since the later steps read the player it stores.
 */
#include "client/features/crash/players/ui/crash_game_player_view.h"

#include <utility>

#include "base/format.h"
#include "client/core/utils/currency_format_util.h"

namespace qs::crash {

void CrashGamePlayerView::ShowRoundStartingView(std::shared_ptr<const CrashGameRoundPlayer> player) {
  _player = std::move(player);
  RoundStart->Show(_player->Name, utils::CurrencyFormatUtil::Format(_player->Wager, true));
  Animation->SetBool("PlayerAppear", true);
}

void CrashGamePlayerView::ShowRoundInProgressView() {
  RoundInProgress->Show(_player->Name, "...");
  Animation->SetBool("RoundStart", true);
}

void CrashGamePlayerView::ShowCashedOutView() {
  _isCashedOut = true;
  CashedOut->Show(_player->Name, Format("x{0:F2}", _player->Multiplier));
  // A row hidden after the round skips the animation and goes straight to its final state.
  if (!Owner().IsActive()) return ForceCashOutState();
  Animation->SetBool("CashOut", true);
}

// A hidden row has no time left for an animation.
void CrashGamePlayerView::ForceCashOutState() {
  // The animator is switched off because the three views are now set by hand.
  Animation->SetEnabled(false);
  RoundStart->Owner().SetActive(false);
  RoundInProgress->Owner().SetActive(false);
  CashedOut->Owner().SetActive(true);
  Owner().SetActive(true);
}

}  // namespace qs::crash
