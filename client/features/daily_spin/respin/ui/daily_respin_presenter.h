#pragma once

#include "client/features/daily_spin/daily_respin_model.h"
#include "client/features/daily_spin/respin/daily_respin_subview.h"
#include "client/gui/views/base_presenter.h"

namespace qs::app {
class IAlarm;
class IAlarmScheduler;
class IServerTimeProvider;
}  // namespace qs::app

namespace qs::bonuses {
class IBonusService;
}

namespace qs::daily_spin {

// Points the player at the respin each time that one is on offer, and counts down to the next free spin.
class DailyRespinPresenter final : public views::BasePresenter<DailyRespinSubview> {
 public:
  void Initialize() override;

 private:
  void OnRespinUpdate(DailyRespinState);
  void OnBonusDataUpdated();
  void Refresh(TimeSpan tooltipDelay);
  void UpdateTime();

  std::shared_ptr<app::IAlarm> _clock;  // null if it is not running
  std::shared_ptr<app::IAlarm> _tooltip;

  IDailyRespinModel& _respin = Inject<IDailyRespinModel>();
  IDailySupremeSpinWheelRewardsModel& _wheel = Inject<IDailySupremeSpinWheelRewardsModel>();
  bonuses::IBonusService& _bonuses = Inject<bonuses::IBonusService>();
  app::IAlarmScheduler& _alarms = Inject<app::IAlarmScheduler>();
  app::IServerTimeProvider& _serverTime = Inject<app::IServerTimeProvider>();
};

}  // namespace qs::daily_spin
