#pragma once

#include "client/core/utils/collection_item_type.h"
#include "engine/scene/component.h"
#include "engine/scene/fields.h"

namespace qs::effects {

// Tells what the object stands for, so that it can fly from there.
class CollectionAnimationSourceComponent : public Component {
 public:
  Setting<effects::CollectionItemType> CollectionItemType{"CollectionItemType"};
};

}  // namespace qs::effects
