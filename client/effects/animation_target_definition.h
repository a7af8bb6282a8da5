#pragma once

#include "client/effects/collection_item_type.h"
#include "engine/scene/fields.h"

namespace qs::widgets {
class BaseIncrementalCurrencyComponent;
}

namespace qs::effects {

// Where on a screen things of one type land:
//   RecordList<AnimationTargetDefinition> AnimationTargetDefinitions{"AnimationTargetDefinitions"};
struct AnimationTargetDefinition {
  Setting<effects::CollectionItemType> CollectionItemType{"CollectionItemType"};
  Ref<qs::RectTransform> RectTransform{"RectTransform"};
};

// Which counter counts up when they arrive. Who declares a member of this type includes the counter's header.
struct AnimationIncrementalCurrencyComponentDefinition {
  Setting<CollectionItemType> ItemType{"ItemType"};
  Ref<widgets::BaseIncrementalCurrencyComponent> CurrencyComponent{"CurrencyComponent"};
};

}  // namespace qs::effects
