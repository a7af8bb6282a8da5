#pragma once

#include <memory>
#include <vector>

#include "base/callback.h"
#include "client/features/rewards/packs/reward_packs_payload.h"

namespace qs::rewards {

// What the reveal shows. Its presenter receives it as std::shared_ptr<const RewardPacksRevealPayload>.
struct RewardPacksRevealPayload {
  // A card box that is not a wildcard.
  bool HasCollectableBoxReward() const;
  bool HasZappyReward() const;

  std::shared_ptr<const RewardPacksPayload> RewardPacksPayload;
  // The contents of all packs, without what the player can no longer use.
  std::vector<std::shared_ptr<IReward>> TotalRewards;
  bool ShouldOpenCollectablesHomeAfterReveal = false;
  bool ShouldHideCollectablesButton = false;
  bool MaxRewardPacksFlow = false;
  Action OnRewardPackRevealCompleted = nullptr;
};

}  // namespace qs::rewards
