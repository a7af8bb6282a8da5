#include "base/container.h"
#include "client/boot/unbuilt.h"
#include "client/features/seasons/open_seasons_view_command.h"
#include "client/features/seasons/tournaments/leaderboard_model.h"
#include "client/features/seasons/tournaments/leaderboard_prize_collection_handler_model.h"
#include "client/gui/views/open_view_based_on_orientation_command.h"
#include "client/gui/views/quellstar_view_manager.h"
#include "client/gui/views/view_definitions.h"

namespace qs::seasons {
class LeaderboardStartedHandler;
class LeaderboardWinHandler;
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

// Given only to the handlers of the leaderboard's popups, which are not built.
class NoNewLeaderboard final : public Object, public seasons::ILeaderboardModel {
 public:
  bool HasNewLeaderboardStarted() const override { return false; }
  const seasons::LeaderboardUsers& TopLeaderboardUsers() const override { return _noUsers; }
  const seasons::LeaderboardUsers& ClosestTierLeaderboardUsers() const override { return _noUsers; }
  const seasons::LeaderboardRewards& PossibleRewards() const override { return _noRewards; }
  const std::optional<seasons::LeaderboardUser>& User() const override { return _noUser; }
  std::shared_ptr<api::tournaments::IPreviousTournament> PreviousTournamentResults() const override { return nullptr; }
  collections::IBindableProperty<bool>& IsAnyTournamentRunning() override { return _false; }
  collections::IBindableProperty<bool>& IsGracePeriod() override { return _false; }
  void NotifyNewLeaderboardAvailable() override {}
  void NotifyLeaderboardStartedSeen() override {}
  void ResetPreviousTournamentResults() override {}
  void Refresh() override {}
  void Startup() override {}

 private:
  const seasons::LeaderboardUsers _noUsers;
  const seasons::LeaderboardRewards _noRewards;
  const std::optional<seasons::LeaderboardUser> _noUser;
  collections::BindableProperty<bool> _false;
};

class NoTournamentResult final : public Object, public seasons::ILeaderboardPrizeCollectionHandlerModel {
 public:
  std::shared_ptr<seasons::LeaderboardResult> GetLatestPendingTournamentResult() override { return nullptr; }
  Task<> CollectWin(std::shared_ptr<api::shared::ITournamentWin>) override {
    throw InvalidOperationException("There is no prize");
  }
  void ResetPreviousTournamentResults() override {}
};

// Closes the new-season screen, which the seasons screen would replace.
class NoSeasonsScreen final : public Object, public seasons::IOpenSeasonsViewCommand {
 public:
  void Execute(UIState, bool, UIState, std::string) override {
    const auto& screen = views::ViewDefinitions::NewSeasonView;
    if (_viewManager.IsViewOpen(*screen)) _viewManager.CloseCurrentViewOnLayer(screen->LayerId);
  }

 private:
  views::IQuellstarViewManager& _viewManager = Inject<views::IQuellstarViewManager>();
};

void BindSeasonsStandIns(Container& container) {
  container.Bind<NoWayToSeasons>().As<views::IOpenViewBasedOnOrientationCommand>().OnlyInto<topbar::SeasonsButtons>();
  container.Bind<NoSeasonsScreen>().As<seasons::IOpenSeasonsViewCommand>();
  container.Bind<NoNewLeaderboard>().As<seasons::ILeaderboardModel>().OnlyInto<seasons::LeaderboardStartedHandler>();
  container.Bind<NoTournamentResult>()
      .As<seasons::ILeaderboardPrizeCollectionHandlerModel>()
      .OnlyInto<seasons::LeaderboardWinHandler>();
}

const Unbuilt kSeasons({
    .Bindings = {"OpenSeasonsViewCommand", "SeasonsHubInstaller", "SeasonsTabsInstaller"},
    .Views = {"SeasonsView", "LeaderboardInfoPopupView", "LeaderboardStartedView", "LeaderboardEndView",
              "SeasonalChallengesInfoView"},
    .StandIns = BindSeasonsStandIns,
});

}  // namespace
}  // namespace qs::app
