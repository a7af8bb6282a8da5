#pragma once

#include <memory>

#include "base/promise.h"
#include "client/core/utils/collection_item_type.h"
#include "engine/math.h"

namespace qs::effects {

class ICollectionAnimationModel;
struct CollectionAnimationPayload;

// Flies one collected item from the tapped button to its counter.
class CurrencyCollectionAnimationUtility final : public Object {
 public:
  CurrencyCollectionAnimationUtility(ICollectionAnimationModel& model, Vector3 buttonPosition,
                                     CollectionItemType collectionItemType, bool shouldWaitForCoinIncrement);

  // Fulfilled when the item has landed and the displayed balance is up to date; at once if nothing can fly.
  std::shared_ptr<IPromise<>> CreateCollectionAnimation();
  // Replaces the default payload.
  void SetupPayload(std::shared_ptr<CollectionAnimationPayload> payload) { _payload = std::move(payload); }
  // Removes the listeners from the promise of the last animation.
  void Dispose();

 private:
  ICollectionAnimationModel& _collectionAnimationModel;
  std::shared_ptr<Promise<>> _collectionAnimation;
  std::shared_ptr<CollectionAnimationPayload> _payload;
};

}  // namespace qs::effects
