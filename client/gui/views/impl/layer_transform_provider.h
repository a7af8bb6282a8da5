/*
 * Maps layer ids to their game objects. The map is filled once in the constructor and only read
 * afterwards.
 */
#pragma once

#include <memory>
#include <unordered_map>
#include <vector>

#include "client/gui/views/layer_transform_provider.h"
#include "client/gui/views/view_layer_info.h"

namespace qs::views {

class LayerTransformProvider final : public Object, public ILayerTransformProvider {
 public:
  explicit LayerTransformProvider(const std::vector<std::shared_ptr<ViewLayerInfo>>& layers) {
    for (const auto& each : layers) {
      // emplace keeps the existing entry and reports false for a repeated id, which is turned into
      // an exception.
      if (!_layers.emplace(each->LayerId(), each->LayerTransform).second) {
        throw ArgumentException("Two layers are named " + each->LayerId());
      }
    }
  }

  GameObject* GetLayerTransform(const std::string& layerId) const override {
    const auto found = _layers.find(layerId);
    // An unknown id gives null instead of an exception, so callers have to check the result.
    return found == _layers.end() ? nullptr : found->second.Get();
  }

 private:
  std::unordered_map<std::string, Handle<GameObject>> _layers;
};

}  // namespace qs::views
