/*
 * Finds icons in the bundle's provider asset, which has the same name as the bundle. LoadIcon may
 * wait for it, while GetIcon reads what is already loaded.
 */
#include "client/features/charms/assets/charms_icons_download_manager.h"

#include "client/core/assets/asset_bundles_provider_model.h"
#include "client/core/assets/asset_groups.h"
#include "client/features/charms/assets/charms_icon_provider.h"

namespace qs::charms {

Task<std::shared_ptr<const Sprite>> CharmsIconsDownloadManager::LoadIcon(std::string assetId) {
  // This goes past LoadBundle, so it doesn't change what IsBundleLoaded returns.
  const auto icons =
      co_await _bundles.LoadAsset<CharmsIconProvider>(assets::AssetGroups::Charms, BundleName, BundleName);
  co_return icons->GetIcon(assetId);
}

std::shared_ptr<const Sprite> CharmsIconsDownloadManager::GetIcon(const std::string& assetId) {
  const auto icons = _bundles.GetLoadedAsset<CharmsIconProvider>(BundleName, BundleName);
  return icons ? icons->GetIcon(assetId) : nullptr;
}

}  // namespace qs::charms
