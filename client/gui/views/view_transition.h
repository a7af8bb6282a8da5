#pragma once

#include "base/event.h"
#include "engine/scene/component.h"

namespace qs::views {

// Animates a view in and out. It is a component on the template's root; a view without one appears at once.
class AbstractViewTransition : public Component {
 public:
  // Each calls back when its animation has ended.
  virtual void PlayIn(Action onComplete) = 0;
  virtual void PlayOut(Action onComplete) = 0;
};

// The events of a view's transition.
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
