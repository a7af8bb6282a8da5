#pragma once

namespace qs::assets {

// How the textures of asset bundles are compressed. Default is ASTC.
enum class AssetBundleVariant { Default, Etc2 };

class IAssetBundleVariantProvider {
 public:
  virtual ~IAssetBundleVariantProvider() = default;

  // The variant that this device loads.
  virtual assets::AssetBundleVariant AssetBundleVariant() const = 0;
  // The variant's segment in the path of a remote bundle; empty for Default.
  const char* AssetBundleVariantPath() const { return AssetBundleVariant() == AssetBundleVariant::Etc2 ? "ETC2" : ""; }

  // The override is stored, but only a build with the debug console reads it at the next start.
  virtual void SetAssetBundleVariantOverride(assets::AssetBundleVariant variant) = 0;
  virtual void ClearAssetBundleVariantOverride() = 0;
};

}  // namespace qs::assets
