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

// Lets collected things fly to their counters, and holds the balances shown until they arrive:
//
//   auto coins = std::make_shared<CollectionAnimationPayload>();
//   coins->From = button.Rect().Position();
//   coins->CollectionItemType = CollectionItemType::Coins;
//   _collectionAnimations.CreateCollectionAnimation(coins);
//
// Screens say where things of a type land, and which counter counts up then. The latest of a type counts; only that one
// can be removed.
class ICollectionAnimationModel {
 public:
  using Payload = std::shared_ptr<CollectionAnimationPayload>;

  virtual ~ICollectionAnimationModel() = default;

  Event<std::int64_t, CollectionItemType> AnimationCompleted;  // its AnimationId
  Event<> AllAnimationsCompleted;
  Event<> AnimationTargetsRemoved;
  Event<> AnimationTargetsRegistered;

  // What flies now, for whoever shows it. CompleteCollectionAnimation must follow for each.
  virtual collections::IBindableProperty<Payload>& FlyThroughPayload() = 0;
  // Whether anything flies, or waits to.
  virtual bool HasActiveCollectionAnimation() const = 0;
  // While it is not allowed, the balances shown stay as they are whatever arrives.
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
  // Tells the other screens that they may register theirs again.
  virtual void OnAnimationTargetsRemoved() = 0;

  // At once, whatever else flies. An amount is added to the balance shown right away.
  virtual void CreateCollectionAnimation(Payload payload, std::int64_t amount = 0) = 0;
  // One after another.
  virtual void CreateCollectionAnimations(const std::vector<Payload>& payloads) = 0;
  // The same once the screen has turned.
  virtual void CreateCollectionAnimationsWithOrientationChange(const std::vector<Payload>& payloads) = 0;
  virtual void CompleteCollectionAnimation(Payload payload) = 0;

  virtual void SynchronizeAllWalletsDisplayBalances() = 0;
  // Fulfilled once the counter of that type has counted to the balance.
  virtual std::shared_ptr<IPromise<>> SynchronizeWallet(CollectionItemType type) = 0;
};

}  // namespace qs::effects
