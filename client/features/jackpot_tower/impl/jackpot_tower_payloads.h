#pragma once

#include <memory>
#include <string>

#include "base/callback.h"
#include "base/task_reference.h"
#include "client/features/rewards/reward_types.h"

namespace qs::jackpot_tower {

// For the popups that hand out a run's rewards.
struct JackpotTowerClaimRewardsPayload {
  rewards::RewardList Rewards;
  Action OnClaimCallback;  // runs once after a claim, just before the popup closes
};

struct JackpotTowerLoadingScreenPayload {
  std::shared_ptr<TaskReference<>> Loading;  // of the bundle with the tower's screens
  std::string OverrideLocation;              // where the player came from; may be empty
};

}  // namespace qs::jackpot_tower
