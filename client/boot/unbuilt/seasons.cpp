#include "base/container.h"
#include "client/boot/unbuilt.h"
#include "client/features/seasons/leaderboard_model.h"
#include "client/features/seasons/leaderboard_prize_collection_handler_model.h"
#include "client/features/seasons/open_seasons_view_command.h"
#include "client/features/seasons/season_model.h"
#include "client/gui/views/open_view_based_on_orientation_command.h"

namespace qs::seasons {
class SeasonEndHandler;
class SeasonNewHandler;
}  // namespace qs::seasons
namespace qs::topbar {
class SeasonsButtons;
}

namespace qs::app {
namespace {

// Given only to the top bar's buttons of the season. Without it, they would turn the device for a screen that does not
// open.
class NoWayToSeasons final : public Object, public views::IOpenViewBasedOnOrientationCommand {
 public:
  void Execute(Action, bool) override {}
};

class NoLeaderboard final : public Object,
                            public seasons::ILeaderboardModel,
                            public seasons::ILeaderboardPrizeCollectionHandlerModel {
 public:
  bool HasNewLeaderboardStarted() const override { return false; }
  std::shared_ptr<seasons::ILeaderboardResult> GetLatestPendingTournamentResult() override { return nullptr; }
};

class NoSeasonsScreen final : public Object, public seasons::IOpenSeasonsViewCommand {
 public:
  void Execute(UIState, bool, UIState, std::string) override {}
};

// Given only to the handlers of a season's end and of a new season, whose popups are not built.
class NoSeason final : public Object, public seasons::ISeasonModel {
 public:
  collections::IBindableProperty<std::shared_ptr<seasons::SeasonInfo>>& CurrentSeason() override { return _season; }
  collections::IBindableProperty<DateTime>& EndOfSeasonTime() override { return _end; }
  collections::IMutableBindableProperty<bool>& SeasonAlreadyEnded() override { return _hasEnded; }
  collections::IMutableBindableProperty<bool>& ShouldOverrideBalance() override { return _overridesBalance; }
  collections::IBindableProperty<seasons::SeasonsViewState>& CurrentStateActive() override { return _tab; }
  void SetCurrentState(seasons::SeasonsViewState) override {}
  bool HasUncollectedRewards() const override { return false; }
  Task<> UpdateSeason() override { throw InvalidOperationException("There is no season"); }
  Task<> SendSetSeasonPopUpSeen() override { throw InvalidOperationException("There is no season"); }

 private:
  collections::BindableProperty<std::shared_ptr<seasons::SeasonInfo>> _season;
  collections::BindableProperty<DateTime> _end;
  collections::MutableBindableProperty<bool> _hasEnded, _overridesBalance;
  collections::BindableProperty<seasons::SeasonsViewState> _tab;
};

template <class Handler>
void BindNoSeason(Container& container) {
  container.Instance(Make<NoSeason>()).As<seasons::ISeasonModel>().template OnlyInto<Handler>();
}

void BindSeasonsStandIns(Container& container) {
  container.Bind<NoWayToSeasons>().As<views::IOpenViewBasedOnOrientationCommand>().OnlyInto<topbar::SeasonsButtons>();
  BindNoSeason<seasons::SeasonEndHandler>(container);
  BindNoSeason<seasons::SeasonNewHandler>(container);
  container.Bind<NoSeasonsScreen>().As<seasons::IOpenSeasonsViewCommand>();
  container.Bind<NoLeaderboard>().As<seasons::ILeaderboardModel, seasons::ILeaderboardPrizeCollectionHandlerModel>();
}

const Unbuilt kSeasons({
    .Bindings = {"TournamentsApi", "TournamentsServiceFactory", "LeaderboardModel",
                 "LeaderboardPrizeCollectionHandlerModel", "OpenSeasonsViewCommand", "OpenSeasonsFromNewSeasonCommand"},
    .LoadingSteps = {"LeaderboardModel"},
    .Handlers = {"SeasonEndUncollectedRewardsReadyHandler"},
    .Views = {"NewSeasonView", "SeasonsView", "LeaderboardInfoPopupView", "LeaderboardStartedView",
              "LeaderboardEndView", "SeasonEndView", "SeasonalChallengesInfoView",
              "SeasonChangeUncollectedRewardsView"},
    .StandIns = BindSeasonsStandIns,
});

}  // namespace
}  // namespace qs::app
