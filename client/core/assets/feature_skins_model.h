#pragma once

#include <string>
#include <string_view>

namespace qs::views {
struct ViewDefinition;
}

namespace qs::assets {

// Which features look different for a while, and where their assets lie then.
class IFeatureSkinsModel {
 public:
  virtual ~IFeatureSkinsModel() = default;

  // Empty when no skin with such an asset is loaded. The theme of a view goes before its feature.
  virtual std::string GetAssetPathForSkin(const views::ViewDefinition& view, std::string_view assetName) = 0;
  virtual std::string GetAssetPathForSkin(std::string_view featureName, std::string_view assetName) = 0;
  // Deletes the feature's skin, so that it is downloaded anew.
  virtual void ClearCorruptSkin(std::string_view featureName) = 0;
};

}  // namespace qs::assets
