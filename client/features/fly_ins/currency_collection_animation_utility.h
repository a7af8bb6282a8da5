#pragma once

#include <memory>

#include "base/promise.h"
#include "client/core/utils/collection_item_type.h"
#include "engine/math.h"

namespace qs::effects {

class ICollectionAnimationModel;
struct CollectionAnimationPayload;

// Lets one collected thing fly from the button that was tapped to its counter.
class CurrencyCollectionAnimationUtility final : public Object {
 public:
  CurrencyCollectionAnimationUtility(ICollectionAnimationModel& model, Vector3 buttonPosition,
                                     CollectionItemType collectionItemType, bool shouldWaitForCoinIncrement);

  // Fulfilled when it has landed and the balance shown is right; at once when nothing can fly.
  std::shared_ptr<IPromise<>> CreateCollectionAnimation();
  // Lets something else fly instead.
  void SetupPayload(std::shared_ptr<CollectionAnimationPayload> payload) { _payload = std::move(payload); }
  // Nobody hears of the last one any more.
  void Dispose();

 private:
  ICollectionAnimationModel& _collectionAnimationModel;
  std::shared_ptr<Promise<>> _collectionAnimation;
  std::shared_ptr<CollectionAnimationPayload> _payload;
};

}  // namespace qs::effects
