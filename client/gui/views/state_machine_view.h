#pragma once

#include <exception>
#include <functional>
#include <memory>
#include <vector>

#include "client/gui/views/managed_view.h"
#include "client/gui/views/state_component.h"

namespace qs::views {

// A view that leads its components through what it lives through itself.
class StateMachineView : public ManagedView {
 public:
  // What a component threw, and whose view it is: none while that is being made.
  Event<std::exception_ptr, std::shared_ptr<IViewDefinition>> ExceptionLogged;

  // The orientation for which it was made.
  bool IsPortrait() const { return _isPortrait; }

  // The last steps of all components.
  void DestroyView();

 protected:
  void AddStateComponent(IStateComponent& component);
  void RemoveStateComponent(const IStateComponent& component);
  // Each in its turn, though others throw.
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
  bool _isEntered = false;  // entering the focus has run, leaving it has not
  bool _hasPlayedIn = false;
  bool _isDisposed = false;
};

}  // namespace qs::views
