#pragma once

#include <cstdint>
#include <memory>
#include <utility>

namespace qs::rewards {
class ITierRewardsModel;
struct RewardMilestone;
struct RewardTier;
}  // namespace qs::rewards

namespace qs::missions {

// What comes next on the season's Zarnel track. Results are null at its end.
struct NextMilestoneExtension {
  using TierPtr = std::shared_ptr<rewards::RewardTier>;
  using MilestonePtr = std::shared_ptr<rewards::RewardMilestone>;

  static TierPtr GetNextRewardTier(rewards::ITierRewardsModel& tiers);
  // After the current tier's last milestone, the next tier's first one follows.
  static MilestonePtr GetNextRewardMilestone(rewards::ITierRewardsModel& tiers, std::int64_t balance);
  static std::pair<TierPtr, MilestonePtr> GetNextRewardTierAndMilestone(rewards::ITierRewardsModel& tiers,
                                                                        std::int64_t balance);
};

}  // namespace qs::missions
