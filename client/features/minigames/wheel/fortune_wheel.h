#pragma once

#include <cstdint>

namespace qs::minigames {

enum class FortuneWheelRewardType { Coins, NoReward, Collectible, AllocatedItem, Gems, Bundle };

// What one sector of a wheel pays.
struct FortuneWheelReward {
  FortuneWheelRewardType Type = FortuneWheelRewardType::Coins;
  std::int64_t Value = 0;
};

}  // namespace qs::minigames
