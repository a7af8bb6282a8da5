#pragma once

#include "client/gui/widgets/better_button.h"

namespace qs::widgets {

// The base of what shows the state of the button on the same object. While it is enabled it follows the button, and it
// begins with the state that it finds.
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
