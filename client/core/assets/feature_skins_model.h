#pragma once

#include <string>
#include <string_view>

#include "base/task.h"

namespace qs::views {
struct ViewDefinition;
}

namespace qs::assets {

// Tracks which features currently have a skin, and where the skins' assets are. A skin is a bundle that is named after
// a theme's code, such as "shop_winter" for the feature "shop". The tasks report a skin that fails, and go on.
class IFeatureSkinsModel {
 public:
  virtual ~IFeatureSkinsModel() = default;

  // Loads the blocking skins that need no download.
  virtual Task<> LoadCachedBlockingSkins() = 0;
  // Downloads and loads all other skins, one after the other.
  virtual Task<> DownloadSkins() = 0;
  // Loads the loading screen's skin that an earlier start has cached.
  virtual Task<> LoadPreloaderFeatureSkinBundle() = 0;
  // Deletes the feature's skin, so that it is downloaded again.
  virtual void ClearCorruptSkin(std::string_view featureName) = 0;

  // True if the feature's skin is loaded. Sets the bundle's name even if it is not; empty for a feature without a skin.
  virtual bool HasSkinForFeature(std::string_view featureName, std::string& bundleName) = 0;
  bool AreAssetBundlesForSkinsLoaded(std::string_view featureName) {
    std::string bundleName;
    return HasSkinForFeature(featureName, bundleName);
  }

  // Empty when there is no usable skin. The view's theme takes precedence over its feature.
  virtual std::string GetAssetPathForSkin(const views::ViewDefinition& view, std::string_view assetName) = 0;
  virtual std::string GetAssetPathForSkin(std::string_view featureName, std::string_view assetName) = 0;
};

}  // namespace qs::assets
