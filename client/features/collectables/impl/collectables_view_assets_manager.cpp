/*
 * Loads the bundles with the panels, trophies and logos of the collectables views and finds assets
 * in them by name. One general bundle serves the panels that belong to no season, and each season
 * in the trophies model has a bundle of its own. The getters ask for assets that are already
 * loaded, so the matching load has to be finished before. Bundle and asset names are both built
 * from the season name.
 */
#include "client/features/collectables/impl/collectables_view_assets_manager.h"

#include <utility>
#include <vector>

#include "base/when_all.h"
#include "client/core/assets/asset_bundles_provider_model.h"
#include "client/core/assets/asset_groups.h"
#include "client/features/collectables/collectables_trophies_model.h"
#include "engine/scene/game_object.h"

namespace qs::collectables {
namespace {

constexpr const char* kViewsGroup = assets::AssetGroups::Collectables;
constexpr const char* kGeneralBundle = "collectables_general";

// "summer-a" gives "collectablestrophiesseasonalassets/summer-a". The season is used as it is, so
// it must already have the format of SeasonTrophiesData::SeasonName.
std::string TrophiesBundle(const std::string& season) { return "collectablestrophiesseasonalassets/" + season; }

const char* SuffixOf(PrestigeTrophyVariant variant) {
  switch (variant) {
    case PrestigeTrophyVariant::None:
      return "";
    case PrestigeTrophyVariant::TrophiesPanel:
      return "_TrophiesPanel";
    case PrestigeTrophyVariant::SetComplete:
      return "_SetComplete";
    case PrestigeTrophyVariant::Showcase:
      return "_Showcase";
  }
  // Reached just for a value outside the enum, which is treated like None.
  return "";
}

}  // namespace

Task<> CollectablesViewAssetsManager::LoadCollectablesGeneralBundle(CancellationToken cancellation) {
  return _bundles.LoadBundle(kViewsGroup, kGeneralBundle, {}, std::move(cancellation));
}

// Starts one load per season and completes when they have all ended. It is a plain function and no
// coroutine, so the list is read during the call: refresh the trophies model before. With no
// seasons there is nothing to load.
Task<> CollectablesViewAssetsManager::LoadCollectablesTrophiesBundle(CancellationToken cancellation) {
  std::vector<Task<>> loads;
  for (const auto& season : _trophies.TrophiesData()) {
    // The token is copied, because the next round of the loop needs it too.
    loads.push_back(_bundles.LoadBundle(kViewsGroup, TrophiesBundle(season->SeasonName), {}, cancellation));
  }
  return WhenAll(std::move(loads));
}

void CollectablesViewAssetsManager::UnloadCollectablesTrophiesSeasonBundles() {
  // Names are built from the seasons held now, so they match the loaded bundles as long as the
  // list has not changed since.
  for (const auto& season : _trophies.TrophiesData()) {
    _bundles.UnloadBundle(kViewsGroup, TrophiesBundle(season->SeasonName));
  }
}

CollectablesViewAssetsManager::Template CollectablesViewAssetsManager::GetNewSeasonTrophiesPanelAsset() {
  return _bundles.GetLoadedAsset<GameObject>(kGeneralBundle, "new-season_panel");
}

CollectablesViewAssetsManager::Template CollectablesViewAssetsManager::GetLoadingSeasonTrophiesPanel() {
  return _bundles.GetLoadedAsset<GameObject>(kGeneralBundle, "loading-season_panel");
}

CollectablesViewAssetsManager::Template CollectablesViewAssetsManager::GetSeasonTrophiesPanelAsset(
    const std::string& season) {
  return _bundles.GetLoadedAsset<GameObject>(TrophiesBundle(season), season + "_panel");
}

CollectablesViewAssetsManager::Template CollectablesViewAssetsManager::GetTrophyAsset(const std::string& season,
                                                                                      const std::string& rarity,
                                                                                      PrestigeTrophyVariant variant) {
  // "summer-a", "gold" and Showcase give "summer-a_gold_Showcase"; with None the name ends after
  // the rarity.
  return _bundles.GetLoadedAsset<GameObject>(TrophiesBundle(season), season + "_" + rarity + SuffixOf(variant));
}

CollectablesViewAssetsManager::Template CollectablesViewAssetsManager::GetSeasonLogoAsset(const std::string& season) {
  return _bundles.GetLoadedAsset<GameObject>(TrophiesBundle(season), season + "_logo");
}

}  // namespace qs::collectables
