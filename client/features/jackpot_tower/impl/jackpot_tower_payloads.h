#pragma once

#include <memory>
#include <string>
#include <vector>

#include "api/shared/forward.h"
#include "base/callback.h"
#include "base/task_reference.h"

namespace qs::jackpot_tower {

// For the popups that hand out a run's rewards.
struct JackpotTowerClaimRewardsPayload {
  std::vector<std::shared_ptr<api::shared::IReward>> Rewards;
  Action OnClaimCallback;  // runs once after a claim, just before the popup closes
};

struct JackpotTowerLoadingScreenPayload {
  std::shared_ptr<TaskReference<>> Loading;  // of the bundle with the tower's screens
  std::string OverrideLocation;              // where the player came from; may be empty
};

}  // namespace qs::jackpot_tower
