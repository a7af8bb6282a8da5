#pragma once

#include <memory>
#include <string>
#include <vector>

#include "base/callback.h"
#include "client/features/rewards/reward_types.h"

namespace qs::seasons {

// The payload of the popup with the rewards of the last season. Only one of the lists is filled.
struct SeasonChangeUncollectedRewardsViewModel {
  std::string SeasonName;
  std::vector<std::shared_ptr<rewards::IReward>> Rewards;  // only to show: the backend has credited them
  std::vector<std::shared_ptr<rewards::IUncollectedReward>> UncollectedRewards;
  Action OnPopupClosed;  // however it closes
};

}  // namespace qs::seasons
