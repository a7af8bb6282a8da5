/*
 * Names the bindings of the skins feature and its two loading steps. One step loads the
 * preloader's skin bundle. The other waits for the blocking skins that are already cached, then
 * starts the downloads and ends without waiting for them.
 */
#include "client/core/wiring/composition.h"
#include "client/core/wiring/installer.h"
#include "client/core/wiring/loading_order.h"
#include "client/features/skins/impl/application_preloader_skin_facade.h"
#include "client/features/skins/impl/feature_skin_asset_provider.h"
#include "client/features/skins/impl/feature_skins_model.h"
#include "client/features/skins/impl/themes_model.h"

namespace qs::skins {
namespace {

using assets::IFeatureSkinsModel;

// The lobby never waits for a skin's download.
Task<> StartSkins(IFeatureSkinsModel& skins) {
  co_await skins.LoadCachedBlockingSkins();
  // Spawned and not awaited, so the step ends while the downloads still run. With co_await here, a
  // slow network would hold up the loading.
  Spawn(skins.DownloadSkins());
}

const CompositionStep kSteps[] = {
    {"ApplicationPreloaderSkinFacade",
     BindSingle<assets::IApplicationPreloaderSkinFacade, ApplicationPreloaderSkinFacade>},
    {"ThemesModel", BindModel<IThemesModel, ThemesModel>},
    {"FeatureSkinsModel", BindModel<IFeatureSkinsModel, FeatureSkinsModel>},
    {"FeatureSkinAssetProvider", BindTransient<IFeatureSkinAssetProvider, FeatureSkinAssetProvider>},
};

const preloader::LoadingStep kLoadingSteps[] = {
    {"PreloaderFeatureSkinBundle",
     preloader::With<IFeatureSkinsModel>(&IFeatureSkinsModel::LoadPreloaderFeatureSkinBundle)},
    {"FeatureSkinsModel", preloader::With<IFeatureSkinsModel>(StartSkins)},
};

}  // namespace
}  // namespace qs::skins
