#pragma once

#include <string>

namespace qs {
class GameObject;
}

namespace qs::views {

// Where things hang that belong on a layer without being opened there.
class ILayerTransformProvider {
 public:
  virtual ~ILayerTransformProvider() = default;

  // None when there is no such layer.
  virtual GameObject* GetLayerTransform(const std::string& layerId) const = 0;
};

}  // namespace qs::views
