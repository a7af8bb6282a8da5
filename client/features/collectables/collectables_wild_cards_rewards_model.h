#pragma once

#include <memory>

#include "api/shared/forward.h"
#include "base/ordered_map.h"
#include "base/seq.h"

namespace qs::collectables {

// The wildcards that the player has collected but not seen yet.
class ICollectablesWildCardsRewardsModel {
 public:
  using Rewards = OrderedMap<int, std::shared_ptr<api::shared::ICollectablesBoxReward>>;  // by reward id

  virtual ~ICollectablesWildCardsRewardsModel() = default;
  virtual const Rewards& CollectedWildCardRewards() const = 0;
  // Ignores a reward whose id is already known.
  virtual void AddCollectedWildCardRewards(Seq<std::shared_ptr<api::shared::ICollectablesBoxReward>> rewards) = 0;
  virtual void ClearCollectedWildCardRewards() = 0;
};

}  // namespace qs::collectables
