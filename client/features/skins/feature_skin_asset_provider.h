#pragma once

#include <memory>
#include <string>

namespace qs {
class GameObject;
}

namespace qs::skins {

// For a view that instantiates a skinnable template itself.
class IFeatureSkinAssetProvider {
 public:
  virtual ~IFeatureSkinAssetProvider() = default;

  // Returns whether the feature's skin is loaded. The asset is null if it is not, or if the skin lacks the asset.
  virtual bool TryGetSkinForAsset(const std::string& featureName, const std::string& assetName,
                                  std::shared_ptr<GameObject>& skinnedAsset) = 0;
};

}  // namespace qs::skins
