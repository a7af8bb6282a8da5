#pragma once

#include <cstdint>
#include <memory>

#include "base/promise.h"
#include "client/effects/collection_item_type.h"

namespace qs {
class RectTransform;
}
namespace qs::widgets {
class BaseIncrementalCurrencyComponent;
}

namespace qs::effects {

struct CollectionAnimationPayload;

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

  // Lets something fly at once. An amount raises the balance shown by as much; 0 leaves it until it has landed.
  virtual void CreateCollectionAnimation(std::shared_ptr<CollectionAnimationPayload> payload, std::int64_t amount) = 0;
  // Whether something flies, or waits for its turn.
  virtual bool HasActiveCollectionAnimation() const = 0;
  // Fulfilled once the counter of that type shows the real balance.
  virtual std::shared_ptr<IPromise<>> SynchronizeWallet(CollectionItemType type) = 0;
};

}  // namespace qs::effects
