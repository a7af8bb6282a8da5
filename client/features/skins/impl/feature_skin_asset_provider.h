#pragma once

#include <memory>
#include <string>

#include "base/container.h"
#include "client/core/assets/asset_bundles_provider_model.h"
#include "client/core/assets/feature_skins_model.h"
#include "client/features/skins/feature_skin_asset_provider.h"
#include "engine/scene/game_object.h"

namespace qs::skins {

class FeatureSkinAssetProvider final : public Object, public IFeatureSkinAssetProvider {
 public:
  bool TryGetSkinForAsset(const std::string& featureName, const std::string& assetName,
                          std::shared_ptr<GameObject>& skinnedAsset) override {
    std::string bundleName;
    const bool hasSkin = _featureSkins.HasSkinForFeature(featureName, bundleName);
    skinnedAsset = hasSkin ? _bundles.GetLoadedAsset<GameObject>(bundleName, assetName) : nullptr;
    return hasSkin;
  }

 private:
  assets::IFeatureSkinsModel& _featureSkins = Inject<assets::IFeatureSkinsModel>();
  assets::IAssetBundlesProviderModel& _bundles = Inject<assets::IAssetBundlesProviderModel>();
};

}  // namespace qs::skins
