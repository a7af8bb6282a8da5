#include "api/seasons/client.h"
#include "client/core/wiring/composition.h"
#include "client/core/wiring/installer.h"
#include "client/core/wiring/loading_order.h"
#include "client/features/seasons/impl/leaderboard_started_handler.h"
#include "client/features/seasons/impl/leaderboard_win_handler.h"
#include "client/features/seasons/impl/open_seasons_from_new_season_command.h"
#include "client/features/seasons/impl/season_assets_download_manager.h"
#include "client/features/seasons/impl/season_end_handler.h"
#include "client/features/seasons/impl/season_model.h"
#include "client/features/seasons/impl/season_new_handler.h"
#include "client/features/seasons/impl/tier_upgrade_handler.h"
#include "client/gui/popups/handler_slot.h"

namespace qs::seasons {
namespace {

const CompositionStep kSteps[] = {
    {"SeasonsApi", BindSingle<api::seasons::ISeasonsApi, api::seasons::SeasonsApi>},
    {"SeasonModel", BindModel<ISeasonModel, SeasonModel>},
    {"SeasonAssetsDownloadManager", BindModel<ISeasonAssetsDownloadManager, SeasonAssetsDownloadManager>},
    {"OpenSeasonsFromNewSeasonCommand",
     BindTransient<IOpenSeasonsFromNewSeasonCommand, OpenSeasonsFromNewSeasonCommand>},
};

const preloader::LoadingStep kLoadingStep{
    "DownloadSeasonAssets",
    preloader::With<ISeasonAssetsDownloadManager>([](auto& assets) { return assets.DownloadSeasonAssets(); })};

const popups::HandlerSlot kHandlers[] = {
    {"SeasonEndHandler", popups::MakeHandler<SeasonEndHandler>},
    {"SeasonNewHandler", popups::MakeHandler<SeasonNewHandler>},
    {"LeaderboardWinHandler", popups::MakeHandler<LeaderboardWinHandler>},
    {"TierUpgradeHandler", popups::MakeHandler<TierUpgradeHandler>},
    {"LeaderboardStartedHandler", popups::MakeHandler<LeaderboardStartedHandler>},
};

}  // namespace
}  // namespace qs::seasons
