#pragma once

#include "client/core/utils/collection_item_type.h"
#include "client/gui/widgets/base_incremental_currency_component.h"
#include "engine/scene/fields.h"

namespace qs::effects {

// The place on a screen where items of one type land:
//   RecordList<AnimationTargetDefinition> AnimationTargetDefinitions{"AnimationTargetDefinitions"};
struct AnimationTargetDefinition {
  Setting<effects::CollectionItemType> CollectionItemType{"CollectionItemType"};
  Ref<qs::RectTransform> RectTransform{"RectTransform"};
};

// The counter that counts up when items of one type land.
struct AnimationIncrementalCurrencyComponentDefinition {
  Setting<CollectionItemType> ItemType{"ItemType"};
  Ref<widgets::BaseIncrementalCurrencyComponent> CurrencyComponent{"CurrencyComponent"};
};

}  // namespace qs::effects
