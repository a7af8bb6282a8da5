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

// Fits what was laid out for one screen to all others, in the way that suits how the device is held.
class CanvasScalerController final : public Component, public ICanvasScalerManager {
 public:
  Setting<Vector2> ReferenceResolution{"_referenceResolution", {1920, 1080}};
  // What a landscape screen matches, from 0 for its width to 1 for its height.
  Setting<float> MaxMatchHeight{"_maxMatchHeight", 1};  // where it is wider than AspectRatioThreshold
  Setting<float> MaxMatchWidth{"_maxMatchWidth", 0};
  Sibling<CanvasScaler> Scaler;

  static constexpr float AspectRatioThreshold = 16.0f / 9;

  void SetToPortrait() override;
  void SetToLandscape() override;

 private:
  void OnCreated() override;

  float _landscapeAspectRatio = 0;
};

}  // namespace qs::widgets
