/*
 * Selects one option, clearing its toggle group first if it has one.
 */
#include "client/features/charms/parts/charms_toggle_button.h"

namespace qs::charms {

void CharmsToggleButton::SetAsSelected() {
  if (ToggleGroup* group = Control->Group()) group->SetAllOff();
  Control->SetOn(true);
}

}  // namespace qs::charms
