#pragma once

#include "client/gui/widgets/button_state_effect.h"
#include "engine/motion/tween.h"

namespace qs::widgets {

// Makes a tile look pushed in while pressed, and bounce back after a click.
class GameTileButtonEffects final : public ButtonStateEffect {
 public:
  RefList<Graphic> Graphics{"_graphics"};
  Setting<Color> DefaultColor{"_defaultColor"};
  Setting<Color> PressedColor{"_pressedColor"};
  Setting<float> DefaultScale{"_defaultScale", 1};
  Setting<float> PressedScale{"_pressedScale", 0.98f};
  Setting<float> ClickAnimationDuration{"_clickAnimationDuration", 0.3f};

 private:
  void OnClick() override;
  void OnStateChanged(SelectionState state) override;
  void OnDestroyed() override { _bounce.Kill(); }
  void SetScale(float scale) { Rect().SetLocalScale({scale, scale, scale}); }

  Tween _bounce;
};

}  // namespace qs::widgets
