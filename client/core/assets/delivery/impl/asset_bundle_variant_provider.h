/*
 * Declares the provider that picks the bundle variant from a saved override or from the device.
 */
#pragma once

#include <optional>

#include "base/container.h"
#include "client/core/assets/asset_bundle_variant_provider.h"

namespace qs::app {
class IPersistentStoreModel;
}

namespace qs::assets {

class AssetBundleVariantProvider final : public Object, public IAssetBundleVariantProvider {
 public:
  AssetBundleVariantProvider();

  assets::AssetBundleVariant AssetBundleVariant() const override;
  void SetAssetBundleVariantOverride(assets::AssetBundleVariant variant) override;
  void ClearAssetBundleVariantOverride() override;

 private:
  // Initialised before the constructor's body, which reads the saved override through it.
  app::IPersistentStoreModel& _persistentStoreModel = Inject<app::IPersistentStoreModel>();
  // Empty means that the device decides.
  std::optional<assets::AssetBundleVariant> _override;
};

}  // namespace qs::assets
