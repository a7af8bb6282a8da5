/*
 * Loads one campaign bundle at a time by name and looks up button templates in it.
 */
#include "client/features/lobby/offers/impl/deal_button_assets_model.h"

#include "base/scope_guard.h"
#include "client/core/assets/asset_bundles_provider_model.h"
#include "client/core/assets/asset_groups.h"
#include "engine/scene/game_object.h"

namespace qs::lobby {

void DealButtonAssetsModel::Reset() {
  TokenSourceUtils::Renew(_untilReset);
  _bundleName.clear();
}

Task<> DealButtonAssetsModel::LoadDealButtonBundle(std::string bundleId, CancellationToken token) {
  // Set before the load, so lookups use the new bundle name even while it is loading. The id
  // "spring" gives "dealbuttonsassets/spring".
  _bundleName = "dealbuttonsassets/" + bundleId;
  CancellationSource load({token, _untilReset->Token()});
  // Unlinks from both parent tokens on every exit, including exceptions.
  const ScopeGuard unlink([&load] { load.Dispose(); });
  co_await _assetBundlesProviderModel.LoadBundle(assets::AssetGroups::LobbyWidgets, _bundleName, {}, load.Token());
}

std::shared_ptr<GameObject> DealButtonAssetsModel::GetLoadedButton(const std::string& buttonId) const {
  return _assetBundlesProviderModel.GetLoadedAsset<GameObject>(_bundleName, buttonId);
}

}  // namespace qs::lobby
