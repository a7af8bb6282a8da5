/*
 * Keeps a plain set of active states and raises events as it changes, while the location, the
 * layers and the properties stay independent of that set.
 */
#pragma once

#include <set>

#include "client/core/app/ui_state_model.h"

namespace qs::app {

// Stores the active states but derives no properties from them.
class FakeUIStateModel final : public Object, public IUIStateModel {
 public:
  const std::vector<UIStateDefinition>& States() const override { return _definitions; }
  collections::IBindableProperty<std::shared_ptr<const StateProperties>>& State() override { return Properties; }
  UIState Location() const override { return UIState::None; }
  void UpdateState(UIState state, bool isActive) override {
    if (isActive) {
      Active.insert(state);
    } else {
      Active.erase(state);
    }
    // Raised even if the set did not change. UpdateStates raises it once per entry, so an empty
    // list raises nothing.
    Updated();
  }
  bool GetActiveStatus(UIState state) const override { return Active.contains(state); }
  void ChangeState(UIState from, UIState to) override {
    // Erasing comes first so that a change from Lobby to Lobby leaves Lobby active. Updated is not
    // raised here.
    Active.erase(from);
    Active.insert(to);
    StateChanged(from, to);
  }
  void UpdateStates(const std::vector<UIStateActiveStatus>& states) override {
    for (const auto& each : states) UpdateState(each.State, each.IsActive);
  }
  UIState GetLocationOfLayer(UILayer) const override { return UIState::None; }

  std::set<UIState> Active;
  Event<> Updated;  // by UpdateState
  // Changes only when the test sets it, whatever is in Active.
  collections::MutableBindableProperty<std::shared_ptr<const StateProperties>> Properties;

 private:
  std::vector<UIStateDefinition> _definitions;
};

}  // namespace qs::app
