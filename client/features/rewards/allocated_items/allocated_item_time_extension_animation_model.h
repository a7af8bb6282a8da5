#pragma once

#include <memory>

#include "base/event.h"

namespace qs::rewards {

class AllocatedItemTimeExtension;

// Hands each time extension to the presenter that shows the item's timer, and tells when all have been animated.
class IAllocatedItemTimeExtensionAnimationModel {
 public:
  using ShowAnimation = Callback<std::shared_ptr<AllocatedItemTimeExtension>>;

  virtual ~IAllocatedItemTimeExtensionAnimationModel() = default;

  Event<> AllAnimationsCompleted;

  // True while an animation plays, or while a target waits for its item's new expiry time.
  virtual bool HasActiveTimeExtensionAnimation() const = 0;

  // Register a target while its timer is on screen. `show` may be called before this returns, and must lead to
  // AnimationFinished. Registering a target again replaces its item and its callback.
  virtual void RegisterAnimationTarget(const Object& target, int itemId, ShowAnimation show) = 0;
  // An animation that has started counts as shown. An extension that still waits is kept for the next target.
  virtual void UnRegisterAnimationTarget(const Object& target) = 0;
  virtual void AnimationFinished(std::shared_ptr<AllocatedItemTimeExtension> extension) = 0;
};

}  // namespace qs::rewards
