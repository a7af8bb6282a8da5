/*
 * Declares how the seasons feature is wired: the API, the season model and the asset manager are
 * bound to their interfaces, a loading step runs the season download, and a slot offers the
 * tier-upgrade handler.
 */
#include "api/seasons/client.h"
#include "client/core/wiring/composition.h"
#include "client/core/wiring/installer.h"
#include "client/core/wiring/loading_order.h"
#include "client/features/seasons/impl/season_assets_download_manager.h"
#include "client/features/seasons/impl/season_model.h"
#include "client/features/seasons/impl/tier_upgrade_handler.h"
#include "client/gui/popups/handler_slot.h"

namespace qs::seasons {
namespace {

const CompositionStep kSteps[] = {
    {"SeasonsApi", BindSingle<api::seasons::ISeasonsApi, api::seasons::SeasonsApi>},
    {"SeasonModel", BindModel<ISeasonModel, SeasonModel>},
    {"SeasonAssetsDownloadManager", BindModel<ISeasonAssetsDownloadManager, SeasonAssetsDownloadManager>},
};

// A season bundle that fails to load does not fail this step, because the manager catches and
// reports that itself.
const preloader::LoadingStep kLoadingStep{
    "DownloadSeasonAssets",
    preloader::With<ISeasonAssetsDownloadManager>([](auto& assets) { return assets.DownloadSeasonAssets(); })};

const popups::HandlerSlot kHandler("TierUpgradeHandler", popups::MakeHandler<TierUpgradeHandler>);

}  // namespace
}  // namespace qs::seasons
