#pragma once

#include <string>

#include "client/gui/views/view_layer_info.h"
#include "engine/scene/component.h"
#include "engine/scene/fields.h"

namespace qs::app {

// The root of everything that the player sees. It is bound in the container from the start.
class MainScene final : public Component {
 public:
  static constexpr const char* kCanvasName = "UILayers";

  // The layers of the view manager, from the bottom to the top. There is one for each name in ViewLayerNames.
  RecordList<views::ViewLayerInfo> Layers{"_layerInfos"};
  Ref<GameObject> OrientationLayer{"_orientationLayer"};  // for the prompt to turn the device
  Ref<GameObject> CollectionAnimationRoot{"_collectionAnimationRoot"};
  Ref<GameObject> NetworkStatusLayer{"_networkStatusLayer"};
  Ref<GameObject> DebugConsoleLayer{"_debugConsoleLayer"};

  // Throws KeyNotFoundException if no layer has that id.
  GameObject& Layer(const std::string& layerId) const;

  static MainScene& Create();
};

}  // namespace qs::app
