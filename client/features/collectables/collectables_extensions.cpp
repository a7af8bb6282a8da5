#include "client/features/collectables/collectables_extensions.h"

#include "api/shared/records.h"
#include "client/features/collectables/collectables_model.h"
#include "client/features/collectables/collectables_reader.h"

namespace qs::collectables {

std::shared_ptr<IAlbum> CollectablesExtensions::GetCurrentAlbum(const ICollectablesReader& reader) {
  const auto albums = reader.Albums().ToVector();
  return albums.empty() ? nullptr : albums.front();
}

std::shared_ptr<ISet> CollectablesExtensions::GetJackpotSet(const Seq<std::shared_ptr<ISet>>& sets) {
  std::shared_ptr<ISet> jackpotSet;
  for (const auto& set : sets) {
    const auto specialReward = set->SpecialReward();
    if (specialReward && specialReward->IsAvailable()) jackpotSet = set;
  }
  return jackpotSet;
}

Seq<std::shared_ptr<api::shared::ICollectablesBoxReward>> CollectablesExtensions::GetWildCardsFromRewards(
    const rewards::RewardSeq& rewards) {
  return rewards.OfType<api::shared::ICollectablesBoxReward>().Where([](const auto& reward) {
    return reward->Type == rewards::RewardType::CollectablesBox && reward->Value && reward->Value->Wildcard;
  });
}

bool CollectablesExtensions::HasCollectableBoxes(const rewards::RewardSeq& rewards) {
  return rewards.OfType<api::shared::ICollectablesBoxReward>().Any(
      [](const auto& reward) { return reward->Type == rewards::RewardType::CollectablesBox; });
}

rewards::RewardSeq CollectablesExtensions::FilterOutExpiredCollectableBoxes(const rewards::RewardSeq& rewards,
                                                                            ICollectablesModel& collectables) {
  if (collectables.Availability().Value()->IsAvailable()) return rewards;
  return rewards.Where(
      [](const auto& reward) { return rewards::TypeOf(reward) != rewards::RewardType::CollectablesBox; });
}

}  // namespace qs::collectables
