#pragma once

#include "engine/scene/fields.h"
#include "engine/ui/image.h"

namespace qs::effects {

// The light behind a lobby tile. A dynamic light shows only while the tile is expanded.
class TileLightController final : public Component {
 public:
  static constexpr float kTransitionLength = 0.5f;  // seconds

  Ref<Image> LightImage{"LightImage"};

  bool HasDynamicLight() const { return _hasDynamicLight; }
  void SetHasDynamicLight(bool hasDynamicLight);

  const Color& OpaqueTileLightColor() const { return _opaqueTileLightColor; }
  void SetOpaqueTileLightColor(const Color& color);  // shows it at once

  bool IsExpanded() const { return _isExpanded; }
  void SetExpanded(bool isExpanded);

 private:
  Color TransparentTileLightColor() const { return _opaqueTileLightColor->WithAlpha(0); }

  Setting<bool> _hasDynamicLight{"_hasDynamicLight"};
  Setting<bool> _isExpanded{"_isExpanded"};
  Setting<Color> _opaqueTileLightColor{"_opaqueTileLightColor", {0, 0, 1, 1}};
};

}  // namespace qs::effects
