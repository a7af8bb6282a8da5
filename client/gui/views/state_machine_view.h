#pragma once

#include <exception>
#include <functional>
#include <memory>
#include <vector>

#include "client/gui/views/managed_view.h"
#include "client/gui/views/state_component.h"

namespace qs::views {

// A view that forwards its lifecycle to its IStateComponents.
class StateMachineView : public ManagedView {
 public:
  // Raised when a component throws. The definition is null while the view is being created.
  Event<std::exception_ptr, std::shared_ptr<const ViewDefinition>> ExceptionLogged;

  // The orientation for which the view was created.
  bool IsPortrait() const { return _isPortrait; }

  // Calls OnExitFocus, if needed, and then Dispose on all components.
  void DestroyView();

 protected:
  void AddStateComponent(IStateComponent& component);
  void RemoveStateComponent(const IStateComponent& component);
  // Runs the step on every component, even if some throw.
  void ProcessStateComponents(const std::function<void(IStateComponent&)>& step);
  void SetPortrait(bool isPortrait) { _isPortrait = isPortrait; }

  virtual void DisposeComponent(IStateComponent& component) { component.Dispose(); }

  void OnTransitionMade(ITransitionHandler& transition) override;
  void OnFocusChanged(bool isInFocus) override;

 private:
  void OnPlayedIn();
  void OnPlayOutStarted();

  std::vector<Handle<IStateComponent>> _stateComponents;
  bool _isPortrait = false;
  bool _isFocused = false;
  bool _isEntered = false;  // OnEnterFocus has run, and OnExitFocus has not yet
  bool _hasPlayedIn = false;
  bool _isDisposed = false;
};

}  // namespace qs::views
