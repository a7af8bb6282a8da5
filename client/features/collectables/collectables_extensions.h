#pragma once

#include <memory>

#include "client/features/collectables/album.h"
#include "client/features/rewards/reward_types.h"

namespace qs::collectables {

class ICollectablesModel;
class ICollectablesReader;

// Shared queries about the album.
struct CollectablesExtensions {
  // Returns the first album, or null.
  static std::shared_ptr<IAlbum> GetCurrentAlbum(const ICollectablesReader& reader);
  // Returns the last jackpot set, or null.
  static std::shared_ptr<ISet> GetJackpotSet(const Seq<std::shared_ptr<ISet>>& sets);
  static Seq<std::shared_ptr<api::shared::ICollectablesBoxReward>> GetWildCardsFromRewards(
      const rewards::RewardSeq& rewards);
  static bool HasCollectableBoxes(const rewards::RewardSeq& rewards);
  // Removes the boxes while the collectables are not available.
  static rewards::RewardSeq FilterOutExpiredCollectableBoxes(const rewards::RewardSeq& rewards,
                                                             ICollectablesModel& collectables);
};

}  // namespace qs::collectables
