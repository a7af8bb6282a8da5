#pragma once

#include "client/features/rewards/reward_types.h"

namespace qs::rewards {

// Finds the boxes of collectable cards among rewards. A box can hold a wildcard instead of cards.
struct CollectableBoxes {
  using BoxRewards = Seq<std::shared_ptr<api::shared::ICollectablesBoxReward>>;

  static BoxRewards GetCollectableBoxesFromRewards(const RewardSeq& rewards);
  static BoxRewards GetWildCardsFromRewards(const RewardSeq& rewards);
  static bool HasCollectableBoxes(const RewardSeq& rewards);
};

}  // namespace qs::rewards
