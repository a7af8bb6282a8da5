#pragma once

#include <string>
#include <string_view>

namespace qs::views {
struct ViewDefinition;
}

namespace qs::assets {

// Tracks which features currently have a skin, and where the skins' assets are.
class IFeatureSkinsModel {
 public:
  virtual ~IFeatureSkinsModel() = default;

  // Empty when no loaded skin has such an asset. The view's theme takes precedence over its feature.
  virtual std::string GetAssetPathForSkin(const views::ViewDefinition& view, std::string_view assetName) = 0;
  virtual std::string GetAssetPathForSkin(std::string_view featureName, std::string_view assetName) = 0;
  // Deletes the feature's skin, so that it is downloaded again.
  virtual void ClearCorruptSkin(std::string_view featureName) = 0;
};

}  // namespace qs::assets
