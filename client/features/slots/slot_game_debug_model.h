/*
 * Holds two independent switches as bindable properties, so that others can read the current value
 * or bind to it. The debug presenter does both with the panel switch: it binds to show or hide its
 * view and reads the value at each update.
 */
#pragma once

#include "base/bindings/bindable_property.h"

namespace qs::slots {

// The slot games' debug switches, which the QA console sets.
class SlotGameDebugModel final : public Object {
 public:
  bindings::IBindableProperty<bool>& IsDebugPanelEnabled() const { return _isDebugPanelEnabled; }
  bindings::IBindableProperty<bool>& IsTolvarDebugAreasEnabled() const { return _isTolvarDebugAreasEnabled; }
  void SetDebugPanelEnabled(bool isEnabled) { _isDebugPanelEnabled.Set(isEnabled); }
  void SetTolvarDebugAreasEnabled(bool isEnabled) { _isTolvarDebugAreasEnabled.Set(isEnabled); }

 private:
  bindings::BindableProperty<bool> _isDebugPanelEnabled;
  bindings::BindableProperty<bool> _isTolvarDebugAreasEnabled;
};

}  // namespace qs::slots
