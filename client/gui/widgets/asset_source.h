#pragma once

#include <memory>
#include <string>
#include <string_view>

#include "engine/assets/asset_field.h"

namespace qs::widgets {

template <class T>
struct AssetConfig {
  Setting<std::string> AssetId{"_assetId"};
  qs::Asset<T> Asset{"_asset"};
};

// Assets looked up by an id from the content: class RewardPackIcons final : public AssetSource<const Sprite> {};
template <class T, class Config = AssetConfig<T>>
class AssetSource : public DataAsset {
 public:
  RecordList<Config> AssetConfigs{"_assetConfigs"};

  // Returns null for an unknown id.
  const Config* GetAssetConfig(std::string_view assetId) const {
    for (const auto& each : AssetConfigs) {
      if (*each->AssetId == assetId) return each.get();
    }
    return nullptr;
  }
  std::shared_ptr<T> GetAsset(std::string_view assetId) const {
    const Config* config = GetAssetConfig(assetId);
    return config ? config->Asset.Get() : nullptr;
  }
};

}  // namespace qs::widgets
