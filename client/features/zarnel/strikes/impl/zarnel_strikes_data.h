#pragma once

#include <memory>
#include <vector>

#include "api/zarnel_strike/forward.h"
#include "base/time.h"
#include "client/features/rewards/reward_types.h"

namespace qs::zarnel {

// The orbs that the player gets at the end of the week for an orb level.
struct WeeklyReward {
  std::shared_ptr<rewards::IReward> Reward;  // the first of them
  int OrbCount = 0;
  int Level = 0;
};

// A week of strikes.
struct ZarnelStrikesData {
  // Leaves out the levels without orbs.
  explicit ZarnelStrikesData(const api::zarnel_strike::IZarnelStrike& period);

  std::vector<WeeklyReward> WeeklyRewards;
  DateTime EndOfWeekTime;
  int CurrentOrbLevel = 0;
  int TotalDays = 0;
};

}  // namespace qs::zarnel
