/*
 * Paints the image in PressColor while the button is pressed and makes it fully transparent in
 * every other state.
 */
#include "client/gui/widgets/invisible_button_with_color.h"

template class qs::KnownComponent<qs::widgets::InvisibleButtonWithColor>;

namespace qs::widgets {

void InvisibleButtonWithColor::OnStateChanged(SelectionState state) {
  ButtonStateEffect::OnStateChanged(state);
  ButtonImage->SetColor(state == SelectionState::Pressed ? *PressColor : Color{0, 0, 0, 0});
}

}  // namespace qs::widgets
