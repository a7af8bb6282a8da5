#pragma once

#include "client/gui/widgets/better_button.h"

namespace qs::widgets {

// The base of effects that show the state of the button on the same object. When enabled, an effect applies the
// button's current state and then follows its changes.
class ButtonStateEffect : public Component {
 public:
  Sibling<BetterButton> Button;

  void Refresh() { OnStateChanged(_lastState); }

 protected:
  virtual void OnClick() {}
  virtual void OnStateChanged(SelectionState state) { _lastState = state; }

 private:
  void OnEnabled() override;
  void OnDisabled() override;

  SelectionState _lastState = SelectionState::Normal;
};

}  // namespace qs::widgets
