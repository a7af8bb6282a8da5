#include "client/core/assets/delivery/embedded_bundles.h"

#include "client/core/assets/asset_bundles_service.h"
#include "client/core/assets/asset_groups.h"
#include "engine/files/folders.h"
#include "engine/platform.h"

namespace qs::assets {

std::string AssetBundlesServiceQsExtension::PathOf(const std::string& bundleName) {
  return Platform::Get<Folders>().StreamingAssets + "/EmbeddedBundles/" + bundleName + AssetBundleExtension;
}

void AssetBundlesServiceQsExtension::LoadEmbeddedBundle(IAssetBundlesService& service) {
  service.LoadEmbeddedAssetBundleSync(EmbeddedBundleName, PathOf(EmbeddedBundleName), AssetGroups::Embedded);
}

Task<> AssetBundlesServiceQsExtension::LoadLobbyEmbeddedBundle(IAssetBundlesService& service,
                                                               const std::string& bundleName, ProgressSink progress,
                                                               CancellationToken token) {
  return service.FetchBundle(bundleName, PathOf(bundleName), AssetGroups::Embedded, std::move(progress),
                             std::move(token));
}

}  // namespace qs::assets
