#pragma once

#include <string>

namespace qs {
class GameObject;
}

namespace qs::views {

// Provides the parent for objects that appear on a layer but are not opened as views.
class ILayerTransformProvider {
 public:
  virtual ~ILayerTransformProvider() = default;

  // Returns null if there is no such layer.
  virtual GameObject* GetLayerTransform(const std::string& layerId) const = 0;
};

}  // namespace qs::views
