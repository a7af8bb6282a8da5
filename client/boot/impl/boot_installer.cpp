/*
 * Binds the startup services into the container through named composition steps and gives
 * CatchUp's player fetch a route. A step either binds types or, like the text step, runs a
 * function on the container. Some steps lean on others: ForegroundService injects the refresh
 * command, and CatchUp injects the application model and the catalog reload manager, so those
 * bindings must exist when the services are created.
 */
#include "client/boot/impl/application_core_services_refresh_command.h"
#include "client/boot/impl/application_model.h"
#include "client/boot/impl/background_restart_manager.h"
#include "client/boot/impl/catalog_reload_manager.h"
#include "client/boot/impl/catch_up.h"
#include "client/boot/impl/foreground_service.h"
#include "client/boot/impl/network_reachability_service.h"
#include "client/boot/impl/startup_services_command.h"
#include "client/boot/impl/system_info_provider.h"
#include "client/core/app/configuration/text_asset_references.h"
#include "client/core/assets/asset_bundles_service.h"
#include "client/core/wiring/catch_up_step.h"
#include "client/core/wiring/composition.h"
#include "client/core/wiring/installer.h"

namespace qs::app {
namespace {

// Without this, the font tags in texts would have no effect.
void PrewarmText(Container& container) {
  // The asset service has to be bound before this step runs.
  auto& assets = container.Get<assets::IAssetBundlesService>();
  const auto references = assets.LoadAsset<TextAssetReferences>(TextAssetReferences::kPath);
  // A failed load is skipped: PackagedAssets, for one, logs a warning and returns null here
  // instead of throwing.
  if (references) references->PrewarmText();
}

const CompositionStep kSteps[] = {
    {"ApplicationCoreServicesRefreshCommand",
     BindTransient<IApplicationCoreServicesRefreshCommand, ApplicationCoreServicesRefreshCommand>},
    {"SystemInfoProvider", [](Container& container) { container.Bind<SystemInfoProvider>(); }},
    {"ApplicationModel", BindModel<IApplicationModel, ApplicationModel>},
    {"CatchUp", BindModel<ICatchUp, CatchUp>},
    {"NetworkReachabilityService", BindAllInterfaces<NetworkReachabilityService>},
    {"ForegroundService", BindModel<IForegroundService, ForegroundService>},
    {"BackgroundRestartManager", BindSingle<IBackgroundRestartManager, BackgroundRestartManager>},
    {"CatalogReloadManager", BindModel<ICatalogReloadManager, CatalogReloadManager>},
    {"StartupServicesCommand", BindSingle<IStartupServicesCommand, StartupServicesCommand>},  // runs once
    {"TextAssetReferences", PrewarmText},
};

// CatchUp compares routes by their text, so this one must stay equal to its kPlayerRoute.
// Otherwise its fetches of the player would find no step.
const CatchUpStep kCatchUp{"/game_updates", preloader::With<CatchUp>(&CatchUp::FetchPlayer)};

}  // namespace
}  // namespace qs::app
