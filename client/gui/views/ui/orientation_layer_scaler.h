#pragma once

#include "engine/scene/fields.h"

namespace qs::views {

// On the camera that sees the prompt to turn the device: scales the prompt's layer to how the screen stands.
class OrientationLayerScaler final : public Component {
 public:
  Ref<RectTransform> OrientationLayer{"OrientationLayer"};
  Setting<float> PortraitScale{"PortraitScale", 1};
  Setting<float> LandscapeScale{"LandscapeScale", 1};

 private:
  void OnBeforeRender() override;
};

}  // namespace qs::views
