#pragma once

#include "engine/ui/button.h"

namespace qs::widgets {

// A button that tells of each state it takes on, so that effects on the same object can show it.
class BetterButton : public Button {
 public:
  Event<SelectionState> StateChanged;
  SelectionState CurrentState = SelectionState::Normal;

  // Other pictures for the states; the present one shows at once.
  void SetSprites(const StateSprites& sprites);

 protected:
  void OnStateTransition(SelectionState state, bool isInstant) override;
};

}  // namespace qs::widgets
