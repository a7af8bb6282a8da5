/*
 * Alternates the free-coins button with the hold-and-spin bonus by a repeating alarm, which each
 * new configuration replaces.
 */
#include "client/features/offers/engagement/ui/bonus_ready_area_view.h"

#include <utility>

#include "client/core/app/alarm_scheduler.h"
#include "engine/scene/game_object.h"

namespace qs::offers {

void BonusReadyAreaView::Initialize() {
  ShowFreeCoins(false);
  FreeCoins->ClaimClicked += {this, [this] { FreeCoinsClaimed(FreeCoinsButton->Position()); }};
}

void BonusReadyAreaView::Dispose() {
  StopTakingTurns();
  SubView::Dispose();
}

void BonusReadyAreaView::ConfigureView(bool areFreeCoinsAvailable, bool areFreeCoinsEnabled, bool isBonusReady) {
  // Without this the old alarm would go on toggling beside the new one, or bring back a button
  // just hidden.
  StopTakingTurns();
  if (!areFreeCoinsAvailable) return ShowFreeCoins(false);
  FreeCoins->SetButtonStatus(areFreeCoinsEnabled);
  TakeTurns(isBonusReady);
}

void BonusReadyAreaView::TakeTurns(bool isBonusFirst) {
  ShowFreeCoins(!isBonusFirst);
  // With the default settings, a ready bonus shows first and they swap every 4 seconds; otherwise
  // the button starts and they swap every 8.
  _nextTurn =
      _alarms->ScheduleRepeatAlarm(TimeSpan::FromSeconds(isBonusFirst ? SecondsBesideBonus : SecondsWithoutBonus),
                                   {this, [this] { ShowFreeCoins(!_showsFreeCoins); }});
}

void BonusReadyAreaView::StopTakingTurns() {
  if (const auto alarm = std::exchange(_nextTurn, nullptr)) alarm->Cancel();
}

void BonusReadyAreaView::ShowFreeCoins(bool areShown) {
  _showsFreeCoins = areShown;
  FreeCoinsAnimator->SetBool("FreeCoinsActive", areShown);
}

}  // namespace qs::offers
