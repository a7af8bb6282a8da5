#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <vector>

namespace qs::rewards {

class Reward;

// A balance of Zarnel points that grants something. Shared, and told apart by its address.
struct RewardMilestone {
  std::int64_t RequiredQSPoints = 0;
  std::vector<std::shared_ptr<Reward>> Rewards;
};

// A stretch of the season's track; its last milestone opens the next. Shared as well.
struct RewardTier {
  int Id = 0;
  std::string Name;
  int From = 0;                                              // in Zarnel points
  std::vector<std::shared_ptr<RewardMilestone>> Milestones;  // ascending
  int TierIndex = 0;
};

}  // namespace qs::rewards
