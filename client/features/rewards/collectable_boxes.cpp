/*
 * Narrows a reward list down to its card boxes. The wildcard filter and the presence test both
 * build on the first filter, so what counts as a box is decided in one place.
 */
#include "client/features/rewards/collectable_boxes.h"

#include "api/shared/records.h"

namespace qs::rewards {

CollectableBoxes::BoxRewards CollectableBoxes::GetCollectableBoxesFromRewards(const RewardSeq& rewards) {
  // Both the class and the declared type have to match.
  return rewards.OfType<api::shared::ICollectablesBoxReward>().Where(
      [](const auto& reward) { return reward->Type == RewardType::CollectablesBox; });
}

CollectableBoxes::BoxRewards CollectableBoxes::GetWildCardsFromRewards(const RewardSeq& rewards) {
  // A box without a value passes the first filter but is dropped here.
  return GetCollectableBoxesFromRewards(rewards).Where(
      [](const auto& reward) { return reward->Value && reward->Value->Wildcard; });
}

bool CollectableBoxes::HasCollectableBoxes(const RewardSeq& rewards) {
  return GetCollectableBoxesFromRewards(rewards).Any([](const auto&) { return true; });
}

}  // namespace qs::rewards
