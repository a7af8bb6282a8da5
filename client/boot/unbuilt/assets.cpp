#include "client/boot/unbuilt.h"

namespace qs::app {
namespace {

// AssetSourceAuthenticationManager stands in both lists because composition and loading slots are
// checked separately.
const Unbuilt kAssets({
    .Bindings = {"AssetBundleVariantProvider", "QsAssetsManagementInstaller", "LocalizationAssetService",
                 "AssetBundlesServiceAnalyticsAbTest", "AssetBundlesServiceAnalytics",
                 "AssetSourceAuthenticationManager", "AssetBundlesProviderModel", "LobbyComponentService"},
    .LoadingSteps = {"AssetSourceAuthenticationManager", "DownloadLobbyAssets"},
});

}  // namespace
}  // namespace qs::app
