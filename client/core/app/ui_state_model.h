#pragma once

#include <memory>
#include <vector>

#include "base/collections/bindable_property.h"
#include "client/core/app/ui_state.h"

namespace qs::app {

// Tracks the active states of the user interface, and derives whether popups, notifications and the top bar may show.
class IUIStateModel {
 public:
  virtual ~IUIStateModel() = default;

  Event<UIState, UIState> StateChanged;  // (from, to); raised only by ChangeState

  virtual const std::vector<UIStateDefinition>& States() const = 0;
  // Notifies its listeners on every update, even if no value changed.
  virtual collections::IBindableProperty<std::shared_ptr<const StateProperties>>& State() = 0;
  virtual UIState Location() const = 0;
  virtual void UpdateState(UIState state, bool isActive) = 0;
  virtual bool GetActiveStatus(UIState state) const = 0;
  virtual void ChangeState(UIState from, UIState to) = 0;
  virtual void UpdateStates(const std::vector<UIStateActiveStatus>& states) = 0;
  // The first active state of the layer, or UIState::None.
  virtual UIState GetLocationOfLayer(UILayer layer) const = 0;
};

}  // namespace qs::app
