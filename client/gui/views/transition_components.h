#pragma once

#include <memory>

#include "base/promise.h"

namespace qs::views {

// The components that a LegacyPopupTransition on the same object runs. Each promise is fulfilled when the animation or
// the awaited operation has ended.
class ITransitionComponent {
 public:
  virtual ~ITransitionComponent() = default;
};

class IAnimatedTransition : public virtual ITransitionComponent {
 public:
  virtual std::shared_ptr<IPromise<>> PlayShowAnimation() = 0;
  virtual std::shared_ptr<IPromise<>> PlayHideAnimation() = 0;
};

// Awaited before the view shows and after it has hidden.
class IAsyncTransition : public virtual ITransitionComponent {
 public:
  virtual std::shared_ptr<IPromise<>> WaitForOperationToFinish() = 0;
};

class IMissionsToRewardsTransition : public virtual ITransitionComponent {
 public:
  virtual std::shared_ptr<IPromise<>> PlayMissionsAppearAnimation() = 0;
  virtual std::shared_ptr<IPromise<>> PlayRewardsAppearAnimation() = 0;
};

}  // namespace qs::views
