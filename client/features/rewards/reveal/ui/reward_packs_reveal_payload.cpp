/*
 * Answers two yes-or-no questions about the total rewards by scanning them up to the first match,
 * so an empty list gives false.
 */
#include "client/features/rewards/reveal/ui/reward_packs_reveal_payload.h"

#include <algorithm>

#include "api/shared/records.h"
#include "client/features/rewards/reward_extensions.h"

namespace qs::rewards {

bool RewardPacksRevealPayload::HasCollectableBoxReward() const {
  return std::ranges::any_of(TotalRewards, [](const std::shared_ptr<IReward>& reward) {
    const auto* box = dynamic_cast<api::shared::ICollectablesBoxReward*>(reward.get());
    // The cast yields null for a null reward too, so this test must come first.
    return box && box->Type == RewardType::CollectablesBox && box->Value && !box->Value->Wildcard;
  });
}

bool RewardPacksRevealPayload::HasZappyReward() const {
  return std::ranges::any_of(TotalRewards, RewardExtensions::IsCoinZappyWin);
}

}  // namespace qs::rewards
