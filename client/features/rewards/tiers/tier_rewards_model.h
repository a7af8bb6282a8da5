#pragma once

#include <cstdint>
#include <memory>
#include <vector>

#include "base/collections/bindable_property.h"
#include "client/features/rewards/tiers/reward_tier.h"

namespace qs::zarnel {
struct MilestoneRewardsData;
}

namespace qs::rewards {

// The tiers and milestones of the season's Zarnel track. Tiers and milestones are null until they are loaded.
class ITierRewardsModel {
 public:
  // The persistent store's key for the id that SetUpgradedTierSeen writes.
  static constexpr const char* TierPlayerPrefsKey = "lastSeenUpgradeTierId";

  virtual ~ITierRewardsModel() = default;

  // True while the screens collect a season's head start.
  virtual bool IsHeadStartInProgress() const = 0;
  virtual void SetIsHeadStartInProgress(bool isInProgress) = 0;
  // Whether the server tier is the fifth or a later one.
  virtual bool IsTierFiveUnlocked() const = 0;
  // Whether the track has more than five tiers.
  virtual bool HasAdditionalTiers() const = 0;

  // Ascending. Also notifies when the rewards' collected marks may have changed.
  virtual collections::IBindableProperty<std::shared_ptr<const RewardTierList>>& RewardTiers() = 0;
  // The tier that the screens show; it can lag behind the server tier.
  virtual collections::IBindableProperty<std::shared_ptr<RewardTier>>& CurrentTier() = 0;
  // The tier that the backend reported last.
  virtual collections::IBindableProperty<std::shared_ptr<RewardTier>>& CurrentServerTier() = 0;
  // The last tier in the backend's list.
  virtual collections::IBindableProperty<std::shared_ptr<RewardTier>>& TopTier() = 0;
  // The screens fill and empty this list.
  virtual std::vector<std::shared_ptr<Reward>>& RecentlyReceivedRewards() = 0;
  // The number of milestones with rewards to collect, including those that the backend has not reported yet.
  virtual collections::IBindableProperty<int>& UncollectedRewardsCount() = 0;

  // Returns the top tier for points that no tier covers, but the first tier for points below its start.
  virtual std::shared_ptr<RewardTier> GetTierByAmount(std::int64_t points) const = 0;
  // Returns the highest milestone that this many points reach.
  virtual std::shared_ptr<RewardMilestone> GetMilestoneByAmount(std::int64_t points) const = 0;

  virtual void SetUpgradedTierSeen(int tierId) = 0;
  // Sets CurrentTier to the server tier. Call it once an upgrade has been shown.
  virtual void SynchroniseCurrentTier() = 0;

  // Attach and remove a frenzy's extra rewards. Neither changes a milestone that the player has reached.
  virtual void SetExtraRewards(const std::shared_ptr<const zarnel::MilestoneRewardsData>& data) = 0;
  virtual void ResetExtraRewards() = 0;
};

}  // namespace qs::rewards
