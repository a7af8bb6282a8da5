/*
 * Records the button's state and announces it after the base class has made its own transition.
 */
#include "client/gui/widgets/better_button.h"

namespace qs::widgets {

void BetterButton::SetSprites(const StateSprites& sprites) {
  *Sprites = sprites;
  // Goes to the base directly, so StateChanged is not raised. ButtonText calls this from its state
  // handler, which would otherwise run again without end.
  Button::OnStateTransition(CurrentState, true);
}

void BetterButton::OnStateTransition(SelectionState state, bool isInstant) {
  Button::OnStateTransition(state, isInstant);
  CurrentState = state;
  StateChanged(state);
}

}  // namespace qs::widgets
