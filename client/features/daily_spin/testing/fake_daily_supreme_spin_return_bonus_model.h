#pragma once

#include "client/features/daily_spin/daily_supreme_spin_return_bonus_model.h"

namespace qs::daily_spin {

// The test sets the values and raises the event. At first there are no milestones.
class FakeDailySupremeSpinReturnBonusModel : public IDailySupremeSpinReturnBonusModel {
 public:
  bool IsCoolingDown = false;
  int Visits = 0;
  std::vector<VisitMilestone> Milestones;  // the largest first
  std::vector<float> Levels;               // one for each milestone
  std::vector<std::shared_ptr<rewards::IUncollectedReward>> Uncollected;

  bool IsInCooldownPeriod() const override { return IsCoolingDown; }
  bool IsWellConfigured() const override { return !Milestones.empty(); }
  int SpinCount() const override { return Visits; }
  std::vector<VisitMilestone> RewardPerSpinMilestone() const override { return Milestones; }
  const std::vector<float>& ProgressLevel() const override { return Levels; }
  bool HasUncollectedRewards() const override { return !Uncollected.empty(); }
  const std::vector<std::shared_ptr<rewards::IUncollectedReward>>& UncollectedRewards() const override {
    return Uncollected;
  }
};

}  // namespace qs::daily_spin
