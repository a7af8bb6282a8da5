/*
 * Keeps the components of a view in step with the view's life. The transition's events and the
 * changes of focus become component calls, which pass through ProcessStateComponents, and three
 * flags remember what the components have been told, so that focus calls are not repeated. Nothing
 * about focus is sent until the opening transition has ended, and nothing at all after
 * DestroyView.
 */
#include "client/gui/views/state_machine_view.h"

#include <algorithm>

namespace qs::views {

// A step may add or remove components, or close the view.
void StateMachineView::ProcessStateComponents(const std::function<void(IStateComponent&)>& step) {
  // Walks over a copy, so that a step can change the list; a component added meanwhile misses this
  // step.
  for (const auto& each : std::vector(_stateComponents)) {
    if (_isDisposed) return;
    IStateComponent* component = each.Get();
    if (!component) continue;
    try {
      step(*component);
    } catch (...) {
      ExceptionLogged(std::current_exception(), ViewDef());
    }
  }
}

// Drops destroyed components first: parts such as banners are added and destroyed while the screen is open.
void StateMachineView::AddStateComponent(IStateComponent& component) {
  std::erase_if(_stateComponents, [](const auto& each) { return !each; });
  _stateComponents.push_back(&component);
}

void StateMachineView::RemoveStateComponent(const IStateComponent& component) {
  const auto found = std::find(_stateComponents.begin(), _stateComponents.end(), &component);
  if (found != _stateComponents.end()) _stateComponents.erase(found);
}

void StateMachineView::OnTransitionMade(ITransitionHandler& transition) {
  transition.PlayInCompleted += {this, &StateMachineView::OnPlayedIn};
  transition.PlayOutStarted += {this, &StateMachineView::OnPlayOutStarted};
}

void StateMachineView::OnPlayedIn() {
  _isEntered = true;
  _hasPlayedIn = true;
  _isFocused = HasFocus();
  ProcessStateComponents([](IStateComponent& component) { component.OnTransitionInFinished(); });
  ProcessStateComponents([](IStateComponent& component) { component.OnEnterFocus(); });
}

void StateMachineView::OnPlayOutStarted() {
  ProcessStateComponents([](IStateComponent& component) { component.OnTransitionOutStarted(); });
}

void StateMachineView::OnFocusChanged(bool isInFocus) {
  if (!_hasPlayedIn || isInFocus == _isFocused) return;
  _isFocused = isInFocus;
  // After an opening without focus, _isEntered is true and _isFocused false. The first gain of
  // focus is then not sent, as OnEnterFocus has already run.
  if (_isEntered == isInFocus) return;
  _isEntered = isInFocus;
  ProcessStateComponents([isInFocus](IStateComponent& component) {
    if (isInFocus) {
      component.OnEnterFocus();
    } else {
      component.OnExitFocus();
    }
  });
}

void StateMachineView::DestroyView() {
  if (_isEntered) ProcessStateComponents([](IStateComponent& component) { component.OnExitFocus(); });
  // Has to run before _isDisposed is set, which would end the loop at once.
  ProcessStateComponents([this](IStateComponent& component) { DisposeComponent(component); });
  _isDisposed = true;  // blocks later steps: a running step or a transition can continue after this
}

}  // namespace qs::views
