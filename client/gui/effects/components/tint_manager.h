#pragma once

#include "engine/scene/operation.h"
#include "engine/ui/image.h"

namespace qs::effects {

// Switches a group of images between their default colour and a tint.
class TintManager final : public Component {
 public:
  void Tint() { SetColor(_tintColor); }
  void DefaultTint() { SetColor(_defaultColor); }
  void SetColor(const Color& color);

 private:
  RefList<Image> _images{"_images"};
  Setting<Color> _tintColor{"_tintColor", {0, 0, 0, 0}};
  Setting<Color> _defaultColor{"_defaultColor"};
  // These two are unused, but templates may set them.
  Setting<bool> _debugOnEditor{"_debugOnEditor"};
  Setting<bool> _useTint{"_useTint"};
  Operation _tint{"Tint", &TintManager::Tint};
  Operation _defaultTint{"DefaultTint", &TintManager::DefaultTint};
};

}  // namespace qs::effects
