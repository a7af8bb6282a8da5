/*
 * Turns a primary pointer click, or a call to Click, into the button's bound calls and event.
 */
#include "engine/ui/button.h"

namespace qs {

template class KnownComponent<Button>;

void Button::Click() {
  if (!IsLive() || !IsInteractable()) return;
  OnClick.Invoke();
  Clicked();
}

void Button::OnPointerClick(PointerEvent& event) {
  if (event.Button == PointerButton::Primary) Click();
}

}  // namespace qs
