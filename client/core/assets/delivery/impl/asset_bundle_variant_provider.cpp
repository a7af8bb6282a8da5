/*
 * Decides which variant of the bundles the client uses. An override wins; without one, the texture
 * formats of the graphics device decide. The override lives both in memory and in the persistent
 * store, and the two setters change both together.
 */
#include "client/core/assets/delivery/impl/asset_bundle_variant_provider.h"

#include "base/enum_name.h"
#include "base/log/log.h"
#include "client/core/app/application_configuration_storage.h"
#include "client/core/app/persistent_store_model.h"
#include "engine/engine.h"
#include "engine/graphics/graphics_device.h"

namespace qs::assets {
namespace {

constexpr const char* kAssetBundleVariantKey = "AssetBundleVariant";

bool SupportsAstc() {
  return Engine::Current().Get<GraphicsDevice>().CompressedFormats.contains(TextureFormat::Astc8x8);
}

}  // namespace

AssetBundleVariantProvider::AssetBundleVariantProvider() {
  std::int64_t stored = 0;
  // Without the debug console the store is not even read, so an override saved earlier has no
  // effect.
  if (Inject<app::ApplicationConfigurationStorage>().DebugConsoleEnabled &&
      _persistentStoreModel.GetValueWithKey(kAssetBundleVariantKey, stored)) {
    _override = static_cast<assets::AssetBundleVariant>(stored);
  }
  Log::Debug(this, "AssetBundleVariant supported : {0} | IS ASTC_8x8 compression supported : {1}",
             EnumName(AssetBundleVariant()), SupportsAstc());
}

AssetBundleVariant AssetBundleVariantProvider::AssetBundleVariant() const {
  // A device with ASTC 8x8 gets Default, another gets Etc2.
  return _override.value_or(SupportsAstc() ? AssetBundleVariant::Default : AssetBundleVariant::Etc2);
}

void AssetBundleVariantProvider::SetAssetBundleVariantOverride(assets::AssetBundleVariant variant) {
  // The store keeps the number of the enum value, so renumbering the enum would change the meaning
  // of saved overrides.
  _persistentStoreModel.AddOrUpdateKeyAndValue(kAssetBundleVariantKey, static_cast<int>(variant));
  _override = variant;
}

void AssetBundleVariantProvider::ClearAssetBundleVariantOverride() {
  _persistentStoreModel.RemoveKey(kAssetBundleVariantKey);
  _override.reset();
}

}  // namespace qs::assets
