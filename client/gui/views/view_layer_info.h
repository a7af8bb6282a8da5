#pragma once

#include <string>

#include "engine/scene/fields.h"

namespace qs::views {

// A layer as the main scene describes it. Its id is the name of its object.
struct ViewLayerInfo {
  Ref<GameObject> LayerTransform{"_layerTransform"};
  Setting<bool> IsFocusIgnored{"_isFocusIgnored"};
  Setting<bool> HideViewsOnClose{"_hideViewsOnClose"};  // keeps closed views for reuse

  const std::string& LayerId() const { return LayerTransform->Name(); }
};

}  // namespace qs::views
