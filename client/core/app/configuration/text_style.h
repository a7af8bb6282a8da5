#pragma once

#include "engine/ui/selectable.h"
#include "engine/ui/text.h"

namespace qs::app {

class TextStyle final : public DataAsset {
 public:
  // Properties that the style does not set are left unchanged.
  static void ApplyStyle(Text& text, const TextStyle& style);

  Asset<qs::Material> Material{"Material", Presence::Optional};
  Asset<TextGradient> ColorGradient{"ColorGradient", Presence::Optional};
  Setting<bool> UseColor{"UseColor"};
  Setting<Color> TextColor{"TextColor"};
};

// The label of a button in each of its states.
struct ButtonTextStyles {
  Asset<TextStyle> Default{"Default", Presence::Optional};  // for all other states
  Asset<TextStyle> Pressed{"Pressed", Presence::Optional};
  Asset<TextStyle> Disabled{"Disabled", Presence::Optional};
  Setting<bool> OverrideSpriteState{"OverrideSpriteState"};
  Record<StateSprites> SpriteState{"SpriteState"};
};

}  // namespace qs::app
