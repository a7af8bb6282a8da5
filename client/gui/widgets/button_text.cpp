/*
 * Applies a text style, and optionally sprites, according to the button's state. ApplyStyles
 * copies the given styles into the component's own record and replays the last state, so that they
 * show at once.
 */
#include "client/gui/widgets/button_text.h"

template class qs::KnownComponent<qs::widgets::ButtonText>;

namespace qs::widgets {
namespace {

const std::shared_ptr<app::TextStyle>& StyleOf(const app::ButtonTextStyles& styles, SelectionState state) {
  if (state == SelectionState::Disabled) return styles.Disabled;
  // States other than Disabled and Pressed share the default style.
  return state == SelectionState::Pressed ? styles.Pressed : styles.Default;
}

}  // namespace

void ButtonText::ApplyStyles(const app::ButtonTextStyles& styles) {
  _styles->Default = styles.Default;
  _styles->Pressed = styles.Pressed;
  _styles->Disabled = styles.Disabled;
  _styles->OverrideSpriteState = styles.OverrideSpriteState;
  *_styles->SpriteState = *styles.SpriteState;
  Refresh();
}

void ButtonText::OnStateChanged(SelectionState state) {
  ButtonStateEffect::OnStateChanged(state);
  // A state without a style leaves the label as the previous state styled it.
  if (const auto& style = StyleOf(*_styles, state)) app::TextStyle::ApplyStyle(*Label, *style);
  if (_styles->OverrideSpriteState) Button->SetSprites(*_styles->SpriteState);
}

}  // namespace qs::widgets
