/*
 * Sets up bundle delivery: one table binds its services in the container, and the other names the
 * loading steps that authenticate and then bring in the lobby bundle. The lobby bundle comes from
 * the package or from the current bundle source, depending on the texture variant of the device.
 */
#include "client/core/assets/asset_groups.h"
#include "client/core/assets/delivery/embedded_bundles.h"
#include "client/core/assets/delivery/impl/asset_bundle_variant_provider.h"
#include "client/core/assets/delivery/impl/asset_bundles_analytics.h"
#include "client/core/assets/delivery/impl/asset_bundles_provider_model.h"
#include "client/core/assets/delivery/impl/asset_bundles_service.h"
#include "client/core/assets/delivery/impl/google_storage_authentication_manager.h"
#include "client/core/assets/delivery/impl/lobby_component_service.h"
#include "client/core/assets/delivery/impl/localization_asset_service.h"
#include "client/core/wiring/composition.h"
#include "client/core/wiring/installer.h"
#include "client/core/wiring/loading_order.h"

namespace qs::assets {
namespace {

// The package has the lobby bundle with ASTC textures only.
Task<> LoadLobbyBundle(Container& container, ProgressSink progress) {
  using Embedded = AssetBundlesServiceQsExtension;
  const std::string name = Embedded::LobbyBundleName;
  // Default is the variant that the package contains. Any other has to come through the provider
  // model, whose bundle names include the extension, unlike the embedded loader's.
  if (container.Get<IAssetBundleVariantProvider>().AssetBundleVariant() == AssetBundleVariant::Default) {
    return Embedded::LoadLobbyEmbeddedBundle(container.Get<IAssetBundlesService>(), name, std::move(progress));
  }
  return container.Get<IAssetBundlesProviderModel>().LoadBundle(AssetGroups::LobbyAssets,
                                                                name + Embedded::AssetBundleExtension);
}

// Each row pairs a step's name with a function that binds one type. The rows are not sorted by
// dependency: AssetBundlesService injects AssetBundlesServiceAnalytics, which is bound further
// down.
const CompositionStep kSteps[] = {
    {"AssetBundleVariantProvider", BindSingle<IAssetBundleVariantProvider, AssetBundleVariantProvider>},
    {"LocalizationAssetService", BindModel<ILocalizationAssetService, LocalizationAssetService>},
    {"AssetBundlesService", BindModel<IAssetBundlesService, AssetBundlesService>},
    {"AssetBundlesServiceAnalyticsAbTest",
     BindModel<AssetBundlesServiceAnalyticsAbTest, AssetBundlesServiceAnalyticsAbTest>},
    {"AssetBundlesServiceAnalytics", [](Container& container) { container.Bind<AssetBundlesServiceAnalytics>(); }},
    {"AssetSourceAuthenticationManager",
     [](Container& container) { container.Bind<GoogleStorageAuthenticationManager>(); }},
    {"AssetBundlesProviderModel", BindModel<IAssetBundlesProviderModel, AssetBundlesProviderModel>},
    {"LobbyComponentService", BindModel<ILobbyComponentService, LobbyComponentService>},
};

// Authentication is listed before the lobby download because, for a variant other than Default,
// that download goes through the provider model and may need a remote source. Keep this order when
// adding steps.
const preloader::LoadingStep kLoadingSteps[] = {
    {"AssetSourceAuthenticationManager",
     preloader::With<GoogleStorageAuthenticationManager>(
         [](GoogleStorageAuthenticationManager& manager) { return manager.Authenticate(); })},
    {"DownloadLobbyAssets", LoadLobbyBundle},
};

}  // namespace
}  // namespace qs::assets
