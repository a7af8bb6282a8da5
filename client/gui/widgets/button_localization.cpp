/*
 * Translates the label with one of two keys, chosen by the button's state. A new key shows at
 * once, because the setters replay the last state through Refresh.
 */
#include "client/gui/widgets/button_localization.h"

#include "engine/ui/text.h"

template class qs::KnownComponent<qs::widgets::ButtonLocalization>;

namespace qs::widgets {

void ButtonLocalization::SetEnabledLocalisation(std::string key) {
  _regularText = std::move(key);
  Refresh();
}

void ButtonLocalization::SetDisabledLocalisation(std::string key) {
  _disabledText = std::move(key);
  Refresh();
}

void ButtonLocalization::OnStateChanged(SelectionState state) {
  // The base stores the state that Refresh passes in again later.
  ButtonStateEffect::OnStateChanged(state);
  Label->Translate(state == SelectionState::Disabled ? _disabledText : _regularText);
}

}  // namespace qs::widgets
