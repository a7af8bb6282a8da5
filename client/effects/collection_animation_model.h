#pragma once

#include "client/effects/collection_item_type.h"

namespace qs {
class RectTransform;
}
namespace qs::widgets {
class BaseIncrementalCurrencyComponent;
}

namespace qs::effects {

// Knows where collected things fly to, and which counters count up when they arrive.
class ICollectionAnimationModel {
 public:
  virtual ~ICollectionAnimationModel() = default;

  // The latest of a type counts; only that one can be removed.
  virtual void RegisterTarget(CollectionItemType type, RectTransform& target) = 0;
  virtual void RemoveTarget(CollectionItemType type, RectTransform& target) = 0;
  virtual void RegisterIncrementalCurrencyComponent(CollectionItemType type,
                                                    widgets::BaseIncrementalCurrencyComponent& display) = 0;
  virtual void RemoveIncrementalCurrencyComponent(CollectionItemType type,
                                                  widgets::BaseIncrementalCurrencyComponent& display) = 0;
};

}  // namespace qs::effects
