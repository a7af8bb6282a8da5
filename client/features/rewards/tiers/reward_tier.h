#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <vector>

#include "api/shared/forward.h"

namespace qs::zarnel {
class IMilestoneExtraReward;
}

namespace qs::rewards {

class Reward;

// A balance of Zarnel points that grants rewards. Milestones are shared and compared by address.
struct RewardMilestone {
  std::int64_t RequiredQSPoints = 0;
  std::vector<std::shared_ptr<Reward>> Rewards;
  std::shared_ptr<zarnel::IMilestoneExtraReward> MilestoneExtraReward;  // null unless a boost or a frenzy applies
};

// A section of the season's track; its last milestone unlocks the next tier. Tiers are shared too.
struct RewardTier {
  int Id = 0;
  std::string Name;
  int From = 0;                                              // in Zarnel points
  std::vector<std::shared_ptr<RewardMilestone>> Milestones;  // ascending
  int TierIndex = 0;                                         // the position in the backend's list
  bool IsTutorialTier = false;

  // What reaching this tier grants, and the texts that describe it. Both are empty for the first tier.
  std::vector<std::shared_ptr<Reward>> Rewards;
  std::vector<std::shared_ptr<api::shared::IZarnelTooltips>> Tooltips;
};

using RewardTierList = std::vector<std::shared_ptr<RewardTier>>;

}  // namespace qs::rewards
