#pragma once

#include "engine/scene/property.h"

namespace qs {

enum class ScreenMatchMode { MatchWidthOrHeight, Expand, Shrink };

// Scales the units of the canvas on the same object. With ScaleWithScreenSize the reference resolution fills the
// screen, as far as their aspect ratios allow.
class CanvasScaler : public Component {
 public:
  enum class Mode { ConstantPixelSize, ScaleWithScreenSize };

  Property<Mode> ScaleMode{"ScaleMode", Mode::ConstantPixelSize, this, &CanvasScaler::Apply};
  Property<float> Factor{"Factor", 1, this, &CanvasScaler::Apply};  // for ConstantPixelSize
  Property<Vector2> ReferenceResolution{"ReferenceResolution", {800, 600}, this, &CanvasScaler::Apply};
  // Expand makes the canvas at least as large as the reference resolution, Shrink at most as large.
  Property<ScreenMatchMode> MatchMode{"MatchMode", ScreenMatchMode::MatchWidthOrHeight, this, &CanvasScaler::Apply};
  Property<float> MatchWidthOrHeight{"MatchWidthOrHeight", 0, this, &CanvasScaler::Apply};  // 0 width, 1 height
  Property<float> ReferencePixelsPerUnit{"ReferencePixelsPerUnit", 100, this, &CanvasScaler::Apply};

  float FactorFor(Vector2 screen) const;

  void OnEnabled() override { Apply(); }
  void OnDisabled() override { Apply(); }

 private:
  void Apply();
};

}  // namespace qs
