#pragma once

#include <memory>

#include "client/effects/collection_item_type.h"
#include "client/rewards/reward_types.h"

namespace qs::effects {

struct CollectionAnimationExtensions {
  // As what a reward flies; Unknown for one that doesn't.
  static CollectionItemType GetCollectionItemType(const std::shared_ptr<rewards::IReward>& reward);
};

}  // namespace qs::effects
