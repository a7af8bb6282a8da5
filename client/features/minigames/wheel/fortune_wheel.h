#pragma once

#include <cstdint>
#include <vector>

#include "base/event.h"

namespace qs::minigames {

enum class FortuneWheelRewardType { Coins, NoReward, Collectible, AllocatedItem, Gems, Bundle };

// What one sector of a wheel pays.
struct FortuneWheelReward {
  FortuneWheelRewardType Type = FortuneWheelRewardType::Coins;
  std::int64_t Value = 0;
};

// The wheel as a milestone of a stage: a component on the root of the wheel's template. The event server has already
// decided where it stops.
class IMilestoneWheel {
 public:
  virtual ~IMilestoneWheel() = default;

  Event<> SpinCompleted;  // the prize has been shown
  Event<> Closed;         // by its close button, which works while the wheel is locked

  virtual void SetRewards(std::vector<FortuneWheelReward> rewards) = 0;
  virtual void SetTargetSector(std::int64_t sector) = 0;  // -1 if the server has awarded none
  // Call it last. A locked wheel can only be closed, an unlocked one only be spun.
  virtual void Show(bool isLocked) = 0;
};

}  // namespace qs::minigames
