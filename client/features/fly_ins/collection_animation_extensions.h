#pragma once

#include <memory>

#include "client/core/utils/collection_item_type.h"
#include "client/features/rewards/reward_types.h"

namespace qs::effects {

struct CollectionAnimationExtensions {
  // Returns the item type that the reward flies as; Unknown if the reward does not fly.
  static CollectionItemType GetCollectionItemType(const std::shared_ptr<rewards::IReward>& reward);
};

}  // namespace qs::effects
