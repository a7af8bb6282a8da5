#pragma once

#include <cstdint>
#include <memory>

#include "base/collections/bindable_property.h"
#include "client/features/rewards/reward_tier.h"

namespace qs::rewards {

// The tiers and milestones of the season's Zarnel track. Every answer is none until they are known.
class ITierRewardsModel {
 public:
  virtual ~ITierRewardsModel() = default;

  virtual bool IsHeadStartInProgress() const = 0;
  // The one that the backend named last.
  virtual collections::IBindableProperty<std::shared_ptr<RewardTier>>& CurrentServerTier() = 0;
  // The one that the screens have caught up with.
  virtual collections::IBindableProperty<std::shared_ptr<RewardTier>>& CurrentTier() = 0;
  virtual collections::IBindableProperty<int>& UncollectedRewardsCount() = 0;

  virtual std::shared_ptr<RewardTier> GetTierByAmount(std::int64_t points) const = 0;
  // The highest that is reached with so many.
  virtual std::shared_ptr<RewardMilestone> GetMilestoneByAmount(std::int64_t points) const = 0;
};

}  // namespace qs::rewards
