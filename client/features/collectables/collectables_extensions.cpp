#include "client/features/collectables/collectables_extensions.h"

#include "api/shared/records.h"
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

}  // namespace qs::collectables
