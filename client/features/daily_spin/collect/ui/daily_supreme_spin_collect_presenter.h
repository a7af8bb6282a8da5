/*
 * Links the reward of one spin with the popup that shows its coins. The reward comes in through
 * SetPayload, Initialize fills the view from it and subscribes to its button, and the later steps
 * report back to the same object.
 */
#pragma once

#include <memory>

#include "base/promise.h"
#include "client/features/daily_spin/collect/ui/daily_supreme_spin_collect_view.h"
#include "client/gui/views/base_presenter.h"
#include "client/gui/views/payload.h"

namespace qs::app {
class IAlarmScheduler;
}  // namespace qs::app
namespace qs::effects {
class ICollectionAnimationModel;
}  // namespace qs::effects

namespace qs::daily_spin {

class DailySupremeSpinCollectedReward;
class IDailySupremeSpinAnalyticsModel;

// Flies the coins of a spin to the counter. Then the wheel's popup goes on, and this one closes.
class DailySupremeSpinCollectPresenter final
    : public views::BaseClosablePresenter<DailySupremeSpinCollectView>,
      public views::IPayloadReceiver<std::shared_ptr<DailySupremeSpinCollectedReward>> {
 public:
  // Has to run before Initialize, which reads the reward without a null check.
  void SetPayload(std::shared_ptr<DailySupremeSpinCollectedReward> reward) override {
    _collectedReward = std::move(reward);
  }
  void Initialize() override;

 private:
  // `isClaimButton` is false when a bought respin set off the collection.
  void Collect(Vector3 buttonPosition, bool isSupremeSpin, bool isClaimButton);
  void ShowCoinsCollectedAndCloseView();

  // Shared, so changes made here are seen by whoever else holds the reward.
  std::shared_ptr<DailySupremeSpinCollectedReward> _collectedReward;

  effects::ICollectionAnimationModel& _animations = Inject<effects::ICollectionAnimationModel>();
  IDailySupremeSpinAnalyticsModel& _analytics = Inject<IDailySupremeSpinAnalyticsModel>();
  IDailyRespinModel& _respin = Inject<IDailyRespinModel>();
  app::IAlarmScheduler& _alarms = Inject<app::IAlarmScheduler>();
};

}  // namespace qs::daily_spin
