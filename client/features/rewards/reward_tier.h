#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <vector>

namespace qs::rewards {

class Reward;

// A balance of Zarnel points that grants rewards. Milestones are shared and compared by address.
struct RewardMilestone {
  std::int64_t RequiredQSPoints = 0;
  std::vector<std::shared_ptr<Reward>> Rewards;
};

// A section of the season's track; its last milestone unlocks the next tier. Tiers are shared too.
struct RewardTier {
  int Id = 0;
  std::string Name;
  int From = 0;                                              // in Zarnel points
  std::vector<std::shared_ptr<RewardMilestone>> Milestones;  // ascending
  int TierIndex = 0;
};

}  // namespace qs::rewards
