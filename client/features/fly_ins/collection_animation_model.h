#pragma once

#include <cstdint>
#include <memory>
#include <vector>

#include "base/collections/bindable_property.h"
#include "base/promise.h"
#include "client/core/utils/collection_item_type.h"

namespace qs {
class RectTransform;
template <class T>
class RecordList;
}  // namespace qs
namespace qs::widgets {
class BaseIncrementalCurrencyComponent;
}

namespace qs::effects {

struct AnimationTargetDefinition;
struct CollectionAnimationPayload;

// Flies collected items to their counters, and locks the displayed balances until the items land:
//
//   auto coins = std::make_shared<CollectionAnimationPayload>();
//   coins->From = button.Rect().Position();
//   coins->CollectionItemType = CollectionItemType::Coins;
//   _collectionAnimations.CreateCollectionAnimation(coins);
//
// Screens register a target and a counter for each item type. The latest registration of a type wins, and only that one
// can be removed.
class ICollectionAnimationModel {
 public:
  using Payload = std::shared_ptr<CollectionAnimationPayload>;

  virtual ~ICollectionAnimationModel() = default;

  Event<std::int64_t, CollectionItemType> AnimationCompleted;  // carries the payload's AnimationId
  Event<> AllAnimationsCompleted;
  Event<> AnimationTargetsRemoved;
  Event<> AnimationTargetsRegistered;

  // The payload to animate now. The listener that shows it must call CompleteCollectionAnimation for each payload.
  virtual collections::IBindableProperty<Payload>& FlyThroughPayload() = 0;
  // Whether any animation is running or queued.
  virtual bool HasActiveCollectionAnimation() const = 0;
  // While this is false, the displayed balances do not change when items land.
  virtual bool CanCreateAnimation() const = 0;
  virtual void SetCanCreateAnimation(bool canCreate) = 0;

  virtual RectTransform* GetTarget(CollectionItemType type) const = 0;
  virtual void RegisterTarget(CollectionItemType type, RectTransform& target) = 0;
  virtual void RegisterTargets(const RecordList<AnimationTargetDefinition>& targets) = 0;
  virtual void RemoveTarget(CollectionItemType type, RectTransform& target) = 0;
  virtual void RegisterIncrementalCurrencyComponent(CollectionItemType type,
                                                    widgets::BaseIncrementalCurrencyComponent& display) = 0;
  virtual void RemoveIncrementalCurrencyComponent(CollectionItemType type,
                                                  widgets::BaseIncrementalCurrencyComponent& display) = 0;
  // Notifies the other screens that they can register their targets again.
  virtual void OnAnimationTargetsRemoved() = 0;

  // Starts at once, even if other animations are running. `amount` is added to the displayed balance immediately.
  virtual void CreateCollectionAnimation(Payload payload, std::int64_t amount = 0) = 0;
  // Plays the animations one after another.
  virtual void CreateCollectionAnimations(const std::vector<Payload>& payloads) = 0;
  // Like CreateCollectionAnimations, but starts after the next orientation change.
  virtual void CreateCollectionAnimationsWithOrientationChange(const std::vector<Payload>& payloads) = 0;
  virtual void CompleteCollectionAnimation(Payload payload) = 0;

  virtual void SynchronizeAllWalletsDisplayBalances() = 0;
  // Fulfilled once the counter of that type has counted to the balance.
  virtual std::shared_ptr<IPromise<>> SynchronizeWallet(CollectionItemType type) = 0;
};

}  // namespace qs::effects
