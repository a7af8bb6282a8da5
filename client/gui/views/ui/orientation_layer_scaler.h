#pragma once

#include "engine/scene/fields.h"

namespace qs::views {

// Sits on the orientation prompt's camera, and scales the prompt's layer for the current screen orientation.
class OrientationLayerScaler final : public Component {
 public:
  Ref<RectTransform> OrientationLayer{"OrientationLayer"};
  Setting<float> PortraitScale{"PortraitScale", 1};
  Setting<float> LandscapeScale{"LandscapeScale", 1};

 private:
  void OnBeforeRender() override;
};

}  // namespace qs::views
