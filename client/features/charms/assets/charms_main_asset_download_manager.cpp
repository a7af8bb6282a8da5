/*
 * Fetches two assets of the main bundle by name without waiting, so LoadMainBundle has to finish
 * first. Nothing is cached here; a call asks the bundles model again.
 */
#include "client/features/charms/assets/charms_main_asset_download_manager.h"

#include "client/core/assets/asset_bundles_provider_model.h"
#include "client/features/charms/assets/charm_fragment_builder.h"

namespace qs::charms {

std::shared_ptr<CharmFragmentBuilder> CharmsMainAssetDownloadManager::GetCharmFragmentBuilder() {
  return _bundles.GetLoadedAsset<CharmFragmentBuilder>(BundleName, "CharmFragmentBuilder");
}

std::shared_ptr<GameObject> CharmsMainAssetDownloadManager::GetInGameWidgetTemplate() {
  return _bundles.GetLoadedAsset<GameObject>(BundleName, "CharmsInGameWidget");
}

}  // namespace qs::charms
