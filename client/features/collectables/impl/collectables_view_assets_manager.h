/*
 * Declares the access to the prefabs of the collectables views, split into a general bundle and
 * one for each trophy season. It keeps no state of its own: the bundles provider holds what is
 * loaded, and the trophies model says which seasons there are. Callers load first and then get
 * templates by season, rarity and variant.
 */
#pragma once

#include "base/container.h"
#include "client/features/collectables/collectables_view_assets_manager.h"

namespace qs::assets {
class IAssetBundlesProviderModel;
}

namespace qs::collectables {

class ICollectablesTrophiesModel;

class CollectablesViewAssetsManager final : public Object, public ICollectablesViewAssetsManager {
 public:
  Task<> LoadCollectablesGeneralBundle(CancellationToken cancellation) override;
  Task<> LoadCollectablesTrophiesBundle(CancellationToken cancellation) override;
  void UnloadCollectablesTrophiesSeasonBundles() override;

  Template GetNewSeasonTrophiesPanelAsset() override;
  Template GetLoadingSeasonTrophiesPanel() override;
  Template GetSeasonTrophiesPanelAsset(const std::string& season) override;
  Template GetTrophyAsset(const std::string& season, const std::string& rarity, PrestigeTrophyVariant variant) override;
  Template GetSeasonLogoAsset(const std::string& season) override;

 private:
  assets::IAssetBundlesProviderModel& _bundles = Inject<assets::IAssetBundlesProviderModel>();
  // Read anew at each load and unload; no list of seasons is cached here.
  ICollectablesTrophiesModel& _trophies = Inject<ICollectablesTrophiesModel>();
};

}  // namespace qs::collectables
