#pragma once

#include "engine/ui/button.h"

namespace qs::widgets {

// A button that raises an event for each state change, so that effects on the same object can show the state.
class BetterButton : public Button {
 public:
  Event<SelectionState> StateChanged;
  SelectionState CurrentState = SelectionState::Normal;

  // Replaces the state sprites, and shows the current state's sprite at once.
  void SetSprites(const StateSprites& sprites);

 protected:
  void OnStateTransition(SelectionState state, bool isInstant) override;
};

}  // namespace qs::widgets
