#pragma once

#include <memory>
#include <vector>

#include "client/gui/effects/graphics/zarnel_renderer.h"
#include "engine/scene/operation.h"

namespace qs::effects {

// A glowing band along the border of its rectangle, with rounded corners.
class ZarnelFrame final : public Component {
 public:
  Setting<float> BorderThickness{"BorderThickness", 20};  // half the band's width

  // Despite their names, the five radii are diameters.
  Setting<float> BevelRadius{"BevelRadius", 10};
  Setting<int> BevelDetailLevel{"BevelDetailLevel", 6};        // points between the two ends of each arc
  Setting<bool> BevelIndividually{"BevelIndividually", true};  // use the next four instead of BevelRadius
  Setting<float> TopLeftRadius{"TopLeftRadius", 10};
  Setting<float> TopRightRadius{"TopRightRadius", 10};
  Setting<float> BottomRightRadius{"BottomRightRadius", 10};
  Setting<float> RadiusBottomLeft{"RadiusBottomLeft", 10};

  Asset<Material> FrameMaterial{"FrameMaterial", Presence::Optional};
  Setting<Color> CoreColor{"CoreColor"};
  Setting<Color> GlowColor{"GlowColor", {0, 0, 1, 1}};
  Setting<float> FrameTransparency{"FrameTransparency"};

  // Call this after changing a setting.
  void GeneratePolyline();

  void OnEnabled() override { GeneratePolyline(); }
  void OnRectChanged() override;

 private:
  // The outline, clockwise from the top right corner.
  std::vector<Vector2> PopulatePoints() const;
  void ApplyMaterialProperties();

  Operation _generatePolyline{"GeneratePolyline", &ZarnelFrame::GeneratePolyline};
  Sibling<ZarnelRenderer> _renderer;
  Sibling<CanvasRenderer> _canvasRenderer;
  std::shared_ptr<Material> _frameMaterial;
};

}  // namespace qs::effects
