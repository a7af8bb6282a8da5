/*
 * Listens to the button's events only while enabled and hands them to virtual methods that
 * subclasses override.
 */
#include "client/gui/widgets/button_state_effect.h"

namespace qs::widgets {

void ButtonStateEffect::OnEnabled() {
  Button->StateChanged += {this, &ButtonStateEffect::OnStateChanged};
  Button->Clicked += {this, &ButtonStateEffect::OnClick};
  // The state may have changed while the effect was not listening.
  OnStateChanged(Button->CurrentState);
}

void ButtonStateEffect::OnDisabled() {
  if (!Button) return;
  Button->StateChanged -= {this, &ButtonStateEffect::OnStateChanged};
  Button->Clicked -= {this, &ButtonStateEffect::OnClick};
}

}  // namespace qs::widgets
