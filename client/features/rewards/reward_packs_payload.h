#pragma once

#include <memory>
#include <string>
#include <vector>

#include "client/features/rewards/reward_types.h"

namespace qs::rewards {

// The packs of one kind.
struct RewardPackCollection {
  std::string Key;  // the asset that they look like
  std::vector<std::shared_ptr<api::shared::IRewardPackReward>> Packs;
};

// Reward packs as they are revealed: by their kind, the most common first and the rarest last.
class RewardPacksPayload {
 public:
  // Leaves out what is no pack, which the log tells.
  explicit RewardPacksPayload(const RewardSeq& rewards, bool rewardsOnOrientationChange = false);

  void AddReward(std::shared_ptr<api::shared::IRewardPackReward> pack);

  const std::vector<RewardPackCollection>& Collections() const { return _collections; }

  // Whether they are revealed out of a game in portrait, so that what is collected flies on while the screen turns.
  bool RewardsOnOrientationChange;

 private:
  std::vector<RewardPackCollection> _collections;
};
using IRewardPacksPayload = const RewardPacksPayload;

}  // namespace qs::rewards
