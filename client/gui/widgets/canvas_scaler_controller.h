#pragma once

#include "engine/scene/fields.h"
#include "engine/ui/canvas_scaler.h"

namespace qs::widgets {

class ICanvasScalerManager {
 public:
  virtual ~ICanvasScalerManager() = default;
  virtual void SetToPortrait() = 0;
  virtual void SetToLandscape() = 0;
};

// Scales a layout made for one screen size to any other, according to the device's orientation. Follows a window that
// changes its shape.
class CanvasScalerController final : public Component, public ICanvasScalerManager {
 public:
  Setting<Vector2> ReferenceResolution{"_referenceResolution", {1920, 1080}};
  // The dimension that the scaler matches in landscape, from 0 (width) to 1 (height).
  Setting<float> MaxMatchHeight{"_maxMatchHeight", 1};  // for screens wider than AspectRatioThreshold
  Setting<float> MaxMatchWidth{"_maxMatchWidth", 0};
  Sibling<CanvasScaler> Scaler;

  static constexpr float AspectRatioThreshold = 16.0f / 9;

  void SetToPortrait() override;
  void SetToLandscape() override;

 private:
  void OnCreated() override { SetToLandscape(); }
  void OnRectChanged() override;
};

}  // namespace qs::widgets
