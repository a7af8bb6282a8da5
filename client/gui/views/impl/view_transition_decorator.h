#pragma once

#include "client/gui/views/view_transition.h"
#include "engine/scene/handle.h"

namespace qs::views {

// Raises the events around a transition, and stands in for one that a view doesn't have.
class ViewTransitionDecorator final : public Object, public ITransitionHandler {
 public:
  explicit ViewTransitionDecorator(AbstractViewTransition* transition) : _transition(transition) {}

  bool IsPlayInComplete() const override { return _isPlayInComplete; }

  void PlayIn();
  // Those who listen to PlayOutCompleted come before the callback.
  void PlayOut(Action onCompleted);

  // Drops all listeners. The callback of a transition that is still playing out comes nevertheless.
  void Dispose();

 private:
  void OnPlayedIn();

  const Handle<AbstractViewTransition> _transition;
  bool _isPlayInComplete = false;
};

}  // namespace qs::views
