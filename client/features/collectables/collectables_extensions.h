#pragma once

#include <memory>

#include "client/features/collectables/album.h"
#include "client/features/rewards/reward_types.h"

namespace qs::collectables {

// Questions about the album that everybody answers alike.
struct CollectablesExtensions {
  // The last one, or none.
  static std::shared_ptr<ISet> GetJackpotSet(const Seq<std::shared_ptr<ISet>>& sets);
  static Seq<std::shared_ptr<api::shared::ICollectablesBoxReward>> GetWildCardsFromRewards(
      const rewards::RewardSeq& rewards);
};

}  // namespace qs::collectables
