/*
 * Sends one currency item flying from a button to its counter and hands the caller a promise that
 * is fulfilled once the wallet has been synchronised. The constructor fills a shared payload, the
 * model flies it, and the payload's completion callback starts the synchronisation that dispatches
 * the promise.
 */
#include "client/features/fly_ins/currency_collection_animation_utility.h"

#include "base/promise_utils.h"
#include "client/features/fly_ins/collection_animation_model.h"
#include "client/features/fly_ins/collection_animation_payload.h"

namespace qs::effects {

CurrencyCollectionAnimationUtility::CurrencyCollectionAnimationUtility(ICollectionAnimationModel& model,
                                                                       Vector3 buttonPosition,
                                                                       CollectionItemType collectionItemType,
                                                                       bool shouldWaitForCoinIncrement)
    : _collectionAnimationModel(model), _payload(std::make_shared<CollectionAnimationPayload>()) {
  _payload->From = buttonPosition;
  _payload->CollectionItemType = collectionItemType;
  _payload->IsInSequentialAnimation = shouldWaitForCoinIncrement;
}

std::shared_ptr<IPromise<>> CurrencyCollectionAnimationUtility::CreateCollectionAnimation() {
  _collectionAnimation = Make<Promise<>>();
  // An item without an icon lands before CreateCollectionAnimation returns.
  const auto hasLanded = std::make_shared<bool>(false);
  _payload->AnimationCompleteCallback = [hasLanded] { *hasLanded = true; };
  _collectionAnimationModel.CreateCollectionAnimation(_payload, 0);
  // With nothing in the air there is no landing to wait for, so the caller gets a fulfilled
  // promise and no synchronisation is started from here.
  if (!_collectionAnimationModel.HasActiveCollectionAnimation()) return FulfilledPromise();

  // Does not capture `this`, which may be destroyed before the item lands.
  _payload->AnimationCompleteCallback = [&model = _collectionAnimationModel, type = _payload->CollectionItemType,
                                         complete = _collectionAnimation] {
    model.SynchronizeWallet(type)->Then([complete] { complete->Dispatch(); });
  };
  // An item that landed inside the model's call met only the placeholder callback, so the real one
  // is run by hand; otherwise the promise would stay pending.
  if (*hasLanded) _payload->AnimationCompleteCallback();
  return _collectionAnimation;
}

void CurrencyCollectionAnimationUtility::Dispose() {
  // Null until the first CreateCollectionAnimation.
  if (_collectionAnimation) _collectionAnimation->RemoveAllListeners();
}

}  // namespace qs::effects
