/*
 * Keeps the state of an open view: its data, focus, interactability and closing progress. Opening
 * and closing go through a decorator that raises the transition events. Closing sets a flag, plays
 * the view out, runs the caller's callback and then raises ViewClosed; a second close throws until
 * SetData resets the flag.
 */
#include "client/gui/views/managed_view.h"

#include "client/gui/views/impl/view_transition_decorator.h"
#include "engine/engine.h"
#include "engine/input/input_system.h"

template class qs::KnownComponent<qs::views::ManagedView>;

namespace qs::views {

// Created on first use, which may be before the view's object was ever active.
ViewTransitionDecorator& ManagedView::Transitions() {
  if (!_transition) {
    _transition = Make<ViewTransitionDecorator>(Owner().Get<AbstractViewTransition>());
    // Connected before anything plays, because a view without a transition raises these events
    // within the PlayIn or PlayOut call.
    _transition->PlayInStarted += {this, &ManagedView::OnTransitionStarted};
    _transition->PlayOutStarted += {this, &ManagedView::OnTransitionStarted};
    _transition->PlayInCompleted += {this, &ManagedView::OnTransitionInCompleted};
    OnTransitionMade(*_transition);
  }
  return *_transition;
}

ITransitionHandler& ManagedView::Transition() { return Transitions(); }

void ManagedView::SetInteractable(bool interactable) {
  _isInteractable = interactable;
  OnInteractableChanged(interactable);
}

// Resets the closing state, because a layer that only hides its views reuses them for new requests.
void ManagedView::SetData(std::shared_ptr<ViewData> data, bool initialFocus) {
  _data = std::move(data);
  _hasFocus = initialFocus;
  _isClosing = false;
  _hasPlayedOut = false;
}

void ManagedView::SetFocus(bool hasFocus) {
  // SetData writes the field directly, so after SetData with initialFocus true, SetFocus(true)
  // does not call OnFocusChanged.
  if (_hasFocus == hasFocus) return;
  _hasFocus = hasFocus;
  OnFocusChanged(hasFocus);
}

void ManagedView::StartTransitionIn() { Transitions().PlayIn(); }

void ManagedView::CloseView(Action onCompleted) {
  if (_isClosing) throw InvalidOperationException("Closing view already in progress");
  _isClosing = true;
  // Stored before PlayOut, which may call OnPlayedOut before it returns.
  _onCloseCompleted = std::move(onCompleted);
  Transitions().PlayOut({this, &ManagedView::OnPlayedOut});
}

void ManagedView::OnPlayedOut() {
  _hasPlayedOut = true;
  // Empties the field before the call, so a callback stored during it is not overwritten.
  std::exchange(_onCloseCompleted, nullptr)();
  ViewClosed();
}

void ManagedView::OnUpdate(float) {
  if (_hasFocus && Engine::Current().Get<InputSystem>().BackPressed()) DeviceBackClicked();
}

void ManagedView::OnDestroyed() {
  // Null if no transition was ever needed. A running PlayOut can keep the decorator alive longer
  // than this view, so its listeners are removed.
  if (_transition) _transition->Dispose();
}

}  // namespace qs::views
