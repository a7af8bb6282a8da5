#include "client/boot/unbuilt.h"

namespace qs::app {
namespace {

const Unbuilt kAssets({
    .Bindings = {"WebCache", "AssetBundleVariantProvider", "TextureCacheCleanupPolicy", "Texture2DDownloadService",
                 "TextureDownloadModel", "LocalizationAssetService", "FastCrc32Checker",
                 "AssetBundlesServiceAnalyticsAbTest", "AssetBundlesServiceAnalytics",
                 "AssetSourceAuthenticationManager", "AssetBundlesProviderModel", "LobbyComponentService",
                 "SocialIconModel"},
    .LoadingSteps = {"AssetSourceAuthenticationManager", "DownloadLobbyAssets"},
});

}  // namespace
}  // namespace qs::app
