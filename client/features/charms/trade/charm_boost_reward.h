#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <vector>

#include "api/charms/forward.h"
#include "client/features/rewards/reward_types.h"

namespace qs::charms {

// Something that a charm's boost has brought the player, as the game shows it.
struct CharmBoostReward {
  static CharmBoostReward CreateRewardPackReward(std::string assetId);
  static CharmBoostReward CreateCurrencyReward(rewards::RewardType type, std::int64_t amount);
  // Shown at once, not after the round.
  static CharmBoostReward CreateInstantCurrencyReward(rewards::RewardType type, std::int64_t amount);
  static CharmBoostReward CreateJackpotReward(std::int64_t amount, float multiplier);

  rewards::RewardType Type{};
  std::int64_t Amount = 0;
  std::string DisplayText;
  std::string AssetId;  // of a pack
  bool ShouldShowAfterSpin = false;
  bool IsJackpotReward = false;
  std::string CharmType;  // of the charm that brought it; the game sets it, because the charm may soon leave the socket
};

using CharmBoostRewardList = std::vector<CharmBoostReward>;

// What a round with a running boost has earned through it.
CharmBoostRewardList CreateRewards(const api::charms::ICharmSpinBoostPush& push);
// What a full charge has brought. Empty unless it is a pack.
CharmBoostRewardList CreateRewards(const api::charms::ICharmSocketProgressPush& push);

}  // namespace qs::charms
