/*
 * Wraps an optional transition in start and completion events, so a view without one goes through
 * the same sequence, only within the call itself.
 */
#include "client/gui/views/impl/view_transition_decorator.h"

namespace qs::views {

void ViewTransitionDecorator::PlayIn() {
  PlayInStarted();
  if (_transition) {
    _transition->PlayIn({this, &ViewTransitionDecorator::OnPlayedIn});
  } else {
    OnPlayedIn();
  }
}

void ViewTransitionDecorator::OnPlayedIn() {
  _isPlayInComplete = true;
  PlayInCompleted();
}

void ViewTransitionDecorator::PlayOut(Action onCompleted) {
  PlayOutStarted();
  // Holds a reference to this object, because a transition may finish after the owner has released
  // it.
  const auto finish = [self = Self(this), onCompleted = std::move(onCompleted)] {
    self->PlayOutCompleted();
    onCompleted();
  };
  if (_transition) {
    _transition->PlayOut(finish);
  } else {
    finish();
  }
}

void ViewTransitionDecorator::Dispose() {
  PlayInStarted.Clear();
  PlayInCompleted.Clear();
  PlayOutStarted.Clear();
  PlayOutCompleted.Clear();
}

}  // namespace qs::views
