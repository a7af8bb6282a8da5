#pragma once

#include <memory>

#include "api/shared/forward.h"
#include "base/seq.h"

namespace qs::collectables {

// The wildcards that the player has collected but not seen yet.
class ICollectablesWildCardsRewardsModel {
 public:
  virtual ~ICollectablesWildCardsRewardsModel() = default;

  // Ignores a reward whose id is already known.
  virtual void AddCollectedWildCardRewards(Seq<std::shared_ptr<api::shared::ICollectablesBoxReward>> rewards) = 0;
  virtual void ClearCollectedWildCardRewards() = 0;
};

}  // namespace qs::collectables
