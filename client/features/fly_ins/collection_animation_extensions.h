#pragma once

#include <memory>

#include "client/core/utils/collection_item_type.h"
#include "client/features/rewards/reward_types.h"

namespace qs::effects {

struct CollectionAnimationExtensions {
  // As what a reward flies; Unknown for one that doesn't.
  static CollectionItemType GetCollectionItemType(const std::shared_ptr<rewards::IReward>& reward);
};

}  // namespace qs::effects
