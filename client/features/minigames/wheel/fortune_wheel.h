#pragma once

#include <cstdint>
#include <iterator>
#include <optional>
#include <vector>

namespace qs::minigames {

enum class FortuneWheelRewardType { Coins, NoReward, Collectible, AllocatedItem, Gems, Bundle };

// What one sector of a wheel pays.
struct FortuneWheelReward {
  FortuneWheelRewardType Type = FortuneWheelRewardType::Coins;
  std::int64_t Value = 0;
};

// The prizes of a wheel, and the one that the event server has decided on.
struct FortuneWheel {
  std::vector<FortuneWheelReward> Sectors;
  std::int64_t AwardedIndex = -1;  // of the sector; -1 if the server has awarded none

  // Empty if the awarded index is no sector.
  std::optional<std::int64_t> AwardedValue() const {
    if (AwardedIndex < 0 || AwardedIndex >= std::ssize(Sectors)) return std::nullopt;
    return Sectors[AwardedIndex].Value;
  }
};

}  // namespace qs::minigames
