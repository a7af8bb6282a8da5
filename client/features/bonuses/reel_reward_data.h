#pragma once

#include <memory>
#include <vector>

#include "api/shared/forward.h"

namespace qs::bonuses {

// What lands on one position of a reel.
struct ReelRewardData {
  int ReelId = 0;
  int PositionOnReel = 0;  // the row; 0 is the bottom
  int RewardId = 0;        // picks the win image, counted from 1
  std::vector<std::shared_ptr<api::shared::IValueReward>> ValueRewards;
};

}  // namespace qs::bonuses
