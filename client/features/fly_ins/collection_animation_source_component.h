#pragma once

#include "client/core/utils/collection_item_type.h"
#include "engine/scene/component.h"
#include "engine/scene/fields.h"

namespace qs::effects {

// Marks which item type the object represents, so that such items can fly from it.
class CollectionAnimationSourceComponent : public Component {
 public:
  Setting<effects::CollectionItemType> CollectionItemType{"CollectionItemType"};
};

}  // namespace qs::effects
