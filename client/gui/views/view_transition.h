#pragma once

#include "base/event.h"
#include "engine/scene/component.h"

namespace qs::views {

// How a view comes in and goes out: a component on the root of its template. A view without one is there at once.
class AbstractViewTransition : public Component {
 public:
  // Each calls back when its animation has ended.
  virtual void PlayIn(Action onComplete) = 0;
  virtual void PlayOut(Action onComplete) = 0;
};

// What can be heard of a view's transition.
class ITransitionHandler {
 public:
  virtual ~ITransitionHandler() = default;

  // Whether it has ever played in.
  virtual bool IsPlayInComplete() const = 0;

  Event<> PlayInStarted;
  Event<> PlayInCompleted;
  Event<> PlayOutStarted;
  Event<> PlayOutCompleted;
};

}  // namespace qs::views
