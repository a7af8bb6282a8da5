#pragma once

#include <memory>

#include "client/features/offers/engagement/ui/lobby_out_of_coins_free_coins_view.h"
#include "client/gui/views/sub_view.h"
#include "engine/motion/animator.h"

namespace qs::app {
class IAlarm;
class IAlarmScheduler;
}  // namespace qs::app

namespace qs::offers {

// The corner of the lobby's bottom bar with the hold-and-spin bonus. While there are free coins, it takes turns with
// their button.
class BonusReadyAreaView final : public views::SubView {
 public:
  Event<Vector3> FreeCoinsClaimed;  // with the button's position

  Ref<LobbyOutOfCoinsFreeCoinsView> FreeCoins{"_lobbyOutOfCoinsFreeCoinsView"};
  Ref<Animator> FreeCoinsAnimator{"_freeCoinsButtonAnimator"};
  Ref<RectTransform> FreeCoinsButton{"_freeCoinsButton"};
  Setting<float> SecondsBesideBonus{"_bonusReadyAvailableRotationTime", 4};
  Setting<float> SecondsWithoutBonus{"_bonusReadyNotAvailableRotationTime", 8};

  void Initialize() override;
  void Dispose() override;

  void SetAlarmScheduler(app::IAlarmScheduler& alarms) { _alarms = &alarms; }
  void ConfigureView(bool areFreeCoinsAvailable, bool areFreeCoinsEnabled, bool isBonusReady);
  void SetFreeCoinsButtonInteractable(bool isInteractable) { FreeCoins->SetButtonInteractable(isInteractable); }

 private:
  void TakeTurns(bool isBonusFirst);
  void StopTakingTurns();
  void ShowFreeCoins(bool areShown);

  app::IAlarmScheduler* _alarms = nullptr;
  std::shared_ptr<app::IAlarm> _nextTurn;
  bool _showsFreeCoins = false;
};

}  // namespace qs::offers
