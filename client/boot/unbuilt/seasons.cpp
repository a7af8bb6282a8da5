#include "client/boot/unbuilt.h"

namespace qs::app {
namespace {

const Unbuilt kSeasons({
    .Bindings = {"BattlePassesApi", "SeasonalChallengesModel", "SeasonsApi", "SeasonModel", "SeasonEndRewardsModel",
                 "SeasonEndUncollectedRewardsModel", "TournamentsApi", "TournamentsServiceFactory", "LeaderboardModel",
                 "BattlePassesModel", "SeasonAssetsDownloadManager", "LeaderboardPrizeCollectionHandlerModel",
                 "OpenSeasonsViewCommand", "OpenSeasonsFromNewSeasonCommand"},
    .LoadingSteps = {"LeaderboardModel", "DownloadSeasonAssets"},
    .Handlers = {"SeasonEndUncollectedRewardsReadyHandler"},
    .Views = {"NewSeasonView", "SeasonsView", "LeaderboardInfoPopupView", "LeaderboardStartedView",
              "LeaderboardEndView", "SeasonEndView", "SeasonalChallengesInfoView",
              "SeasonChangeUncollectedRewardsView"},
});

}  // namespace
}  // namespace qs::app
