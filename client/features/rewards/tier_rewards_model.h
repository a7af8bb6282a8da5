#pragma once

#include <cstdint>
#include <memory>

#include "base/collections/bindable_property.h"
#include "client/features/rewards/reward_tier.h"

namespace qs::rewards {

// The tiers and milestones of the season's Zarnel track. Tiers and milestones are null until they are loaded.
class ITierRewardsModel {
 public:
  virtual ~ITierRewardsModel() = default;

  virtual bool IsHeadStartInProgress() const = 0;
  // The tier that the backend reported last.
  virtual collections::IBindableProperty<std::shared_ptr<RewardTier>>& CurrentServerTier() = 0;
  // The tier that the screens show; it can lag behind the server tier.
  virtual collections::IBindableProperty<std::shared_ptr<RewardTier>>& CurrentTier() = 0;
  virtual collections::IBindableProperty<int>& UncollectedRewardsCount() = 0;

  virtual std::shared_ptr<RewardTier> GetTierByAmount(std::int64_t points) const = 0;
  // Returns the highest milestone that this many points reach.
  virtual std::shared_ptr<RewardMilestone> GetMilestoneByAmount(std::int64_t points) const = 0;
};

}  // namespace qs::rewards
