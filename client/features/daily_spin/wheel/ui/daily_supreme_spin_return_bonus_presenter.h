/*
 * Keeps the return bonus subview in step with its model: it draws once on start and again at each
 * DailySpinUpdated, taking the values afresh from the model.
 */
#pragma once

#include "client/features/daily_spin/wheel/ui/daily_supreme_spin_return_bonus_subview.h"
#include "client/gui/views/base_presenter.h"

namespace qs::daily_spin {

class DailySupremeSpinReturnBonusPresenter final : public views::BasePresenter<DailySupremeSpinReturnBonusSubview> {
 public:
  void Initialize() override {
    ConfigureView();
    // The handler hears only of later changes, so the call above has to supply the first state.
    _model.DailySpinUpdated += {this, &DailySupremeSpinReturnBonusPresenter::ConfigureView};
  }

 private:
  void ConfigureView() {
    View().Configure({.SpinCount = _model.SpinCount(),
                      .RewardPerSpinMilestone = _model.RewardPerSpinMilestone(),
                      .ProgressLevel = _model.ProgressLevel(),
                      .IsInCooldown = _model.IsInCooldownPeriod()});
  }

  IDailySupremeSpinReturnBonusModel& _model = Inject<IDailySupremeSpinReturnBonusModel>();
};

}  // namespace qs::daily_spin
