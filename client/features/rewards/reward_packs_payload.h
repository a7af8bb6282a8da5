#pragma once

#include <memory>
#include <string>
#include <vector>

#include "client/features/rewards/reward_types.h"

namespace qs::rewards {

// The packs of one kind.
struct RewardPackCollection {
  std::string Key;  // the asset id of the packs
  std::vector<std::shared_ptr<api::shared::IRewardPackReward>> Packs;
};

// Reward packs in reveal order: grouped by kind, the most common first and the rarest last.
class RewardPacksPayload {
 public:
  // Logs and skips rewards that are not packs.
  explicit RewardPacksPayload(const RewardSeq& rewards, bool rewardsOnOrientationChange = false);

  void AddReward(std::shared_ptr<api::shared::IRewardPackReward> pack);

  const std::vector<RewardPackCollection>& Collections() const { return _collections; }

  // True if the packs are revealed from a portrait game, so the collection animation spans an orientation change.
  bool RewardsOnOrientationChange;

 private:
  std::vector<RewardPackCollection> _collections;
};
using IRewardPacksPayload = const RewardPacksPayload;

}  // namespace qs::rewards
