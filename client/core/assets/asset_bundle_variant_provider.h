#pragma once

namespace qs::assets {

// How the textures of asset bundles are compressed.
enum class AssetBundleVariant { Default, Etc2 };

class IAssetBundleVariantProvider {
 public:
  virtual ~IAssetBundleVariantProvider() = default;
  // The variant that this device loads.
  virtual assets::AssetBundleVariant AssetBundleVariant() const = 0;
};

}  // namespace qs::assets
