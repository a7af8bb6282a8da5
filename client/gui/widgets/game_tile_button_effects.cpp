/*
 * Switches scale and colors at once on a state change, while a click animates the scale from
 * pressed back to default.
 */
#include "client/gui/widgets/game_tile_button_effects.h"

#include "engine/motion/rect_tweens.h"

template class qs::KnownComponent<qs::widgets::GameTileButtonEffects>;

namespace qs::widgets {

void GameTileButtonEffects::OnStateChanged(SelectionState state) {
  const bool isPressed = state == SelectionState::Pressed;
  SetScale(isPressed ? PressedScale : DefaultScale);
  for (const auto& each : Graphics) each->SetColor(isPressed ? PressedColor : DefaultColor);
}

void GameTileButtonEffects::OnClick() {
  // Ends an earlier bounce, so that two tweens never drive the scale together.
  _bounce.Kill();
  SetScale(PressedScale);
  _bounce = TweenScale(Rect(), DefaultScale, ClickAnimationDuration).SetEase(Easing::OutExpo);
}

}  // namespace qs::widgets
