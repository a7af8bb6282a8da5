#pragma once

#include <memory>
#include <utility>
#include <vector>

#include "base/event.h"
#include "client/features/rewards/reward_types.h"

namespace qs::daily_spin {

// A number of visits and what reaching it grants.
using VisitMilestone = std::pair<int, std::vector<std::shared_ptr<rewards::IReward>>>;

// The bonus for coming back: each daily spin counts as a visit.
class IDailySupremeSpinReturnBonusModel {
 public:
  virtual ~IDailySupremeSpinReturnBonusModel() = default;

  Event<> DailySpinUpdated;

  virtual bool IsInCooldownPeriod() const = 0;
  virtual bool IsWellConfigured() const = 0;
  virtual int SpinCount() const = 0;
  // The largest milestone first.
  virtual std::vector<VisitMilestone> RewardPerSpinMilestone() const = 0;
  // How far the player is towards each milestone, from 0 to 1, in the same order.
  virtual const std::vector<float>& ProgressLevel() const = 0;
  virtual bool HasUncollectedRewards() const = 0;
  virtual const std::vector<std::shared_ptr<rewards::IUncollectedReward>>& UncollectedRewards() const = 0;
};

}  // namespace qs::daily_spin
