#include "base/container.h"
#include "client/boot/unbuilt.h"
#include "client/features/seasons/leaderboard_model.h"
#include "client/features/seasons/open_seasons_view_command.h"

namespace qs::app {
namespace {

class NoLeaderboard final : public Object, public seasons::ILeaderboardModel {
 public:
  bool HasNewLeaderboardStarted() const override { return false; }
};

class NoSeasonsScreen final : public Object, public seasons::IOpenSeasonsViewCommand {
 public:
  void Execute(UIState, bool, UIState, std::string) override {}
};

void BindSeasonsStandIns(Container& container) {
  container.Bind<NoSeasonsScreen>().As<seasons::IOpenSeasonsViewCommand>().IfUnbound();
  container.Bind<NoLeaderboard>().As<seasons::ILeaderboardModel>().IfUnbound();
}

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
    .StandIns = BindSeasonsStandIns,
});

}  // namespace
}  // namespace qs::app
