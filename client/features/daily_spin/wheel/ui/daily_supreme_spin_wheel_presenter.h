/*
 * Presents the daily and supreme wheels: some handlers answer the rewards and respin models,
 * others the view's clicks and unlocks, and a clock handler follows the cooldown.
 */
#pragma once

#include "client/features/daily_spin/wheel/ui/daily_supreme_spin_wheel_subview.h"
#include "client/gui/views/base_presenter.h"

namespace qs::app {
class IServerTimeProvider;
class ITimeManager;
}  // namespace qs::app

namespace qs::daily_spin {

class IDailySupremeSpinModel;

class DailySupremeSpinWheelPresenter final : public views::BasePresenter<DailySupremeSpinWheelSubview> {
 public:
  void Initialize() override;

 private:
  void ConfigureDailyWheel();
  void ConfigureSupremeWheel();
  void GetSupremeWheelIndexFromId(int multiplierId);
  void OnDailySpinClicked();
  void OnRespinUpdated(DailyRespinState state);
  // The argument goes unused, because the time left is worked out afresh by CooldownLeft on every
  // call.
  void UpdateViewTimer(float);
  TimeSpan CooldownLeft() const;

  app::IServerTimeProvider& _serverTime = Inject<app::IServerTimeProvider>();
  app::ITimeManager& _timeManager = Inject<app::ITimeManager>();
  IDailyRespinModel& _respin = Inject<IDailyRespinModel>();
  IDailySupremeSpinModel& _model = Inject<IDailySupremeSpinModel>();
  IDailySupremeSpinWheelRewardsModel& _rewards = Inject<IDailySupremeSpinWheelRewardsModel>();
};

}  // namespace qs::daily_spin
