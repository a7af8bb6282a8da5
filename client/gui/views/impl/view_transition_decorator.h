#pragma once

#include "client/gui/views/view_transition.h"
#include "engine/scene/handle.h"

namespace qs::views {

// Raises the events around a transition. If the view has no transition, it completes at once.
class ViewTransitionDecorator final : public Object, public ITransitionHandler {
 public:
  explicit ViewTransitionDecorator(AbstractViewTransition* transition) : _transition(transition) {}

  bool IsPlayInComplete() const override { return _isPlayInComplete; }

  void PlayIn();
  // PlayOutCompleted is raised before the callback runs.
  void PlayOut(Action onCompleted);

  // Removes all listeners. The callback of a running PlayOut is still called.
  void Dispose();

 private:
  void OnPlayedIn();

  const Handle<AbstractViewTransition> _transition;
  bool _isPlayInComplete = false;
};

}  // namespace qs::views
