/*
 * Lists the unbuilt parts of seasons and supplies two empty leaderboard models. One reports that
 * no new leaderboard has started, the other that no tournament result is pending.
 * BindSeasonsStandIns limits each of them to a single popup handler through OnlyInto, so they do
 * not serve as the general binding of their interfaces.
 */
#include "base/container.h"
#include "client/boot/unbuilt.h"
#include "client/features/seasons/tournaments/leaderboard_model.h"
#include "client/features/seasons/tournaments/leaderboard_prize_collection_handler_model.h"

namespace qs::seasons {
// The handlers are named only as template arguments of OnlyInto, so forward declarations are
// enough here.
class LeaderboardStartedHandler;
class LeaderboardWinHandler;
}  // namespace qs::seasons

namespace qs::app {
namespace {

// Given only to the handlers of the leaderboard's popups, which are not built.
class NoNewLeaderboard final : public Object, public seasons::ILeaderboardModel {
 public:
  bool HasNewLeaderboardStarted() const override { return false; }
  const seasons::LeaderboardUsers& TopLeaderboardUsers() const override { return _noUsers; }
  const seasons::LeaderboardUsers& ClosestTierLeaderboardUsers() const override { return _noUsers; }
  const seasons::LeaderboardRewards& PossibleRewards() const override { return _noRewards; }
  const std::optional<seasons::LeaderboardUser>& User() const override { return _noUser; }
  std::shared_ptr<api::tournaments::IPreviousTournament> PreviousTournamentResults() const override { return nullptr; }
  // Both flags share one property, so they cannot differ. Give each its own before making either
  // of them change.
  collections::IBindableProperty<bool>& IsAnyTournamentRunning() override { return _false; }
  collections::IBindableProperty<bool>& IsGracePeriod() override { return _false; }
  void NotifyNewLeaderboardAvailable() override {}
  void NotifyLeaderboardStartedSeen() override {}
  void ResetPreviousTournamentResults() override {}
  void Refresh() override {}
  void Startup() override {}

 private:
  // The getters return references, so these empty values must be members; a local would be gone by
  // the time the caller reads it.
  const seasons::LeaderboardUsers _noUsers;
  const seasons::LeaderboardRewards _noRewards;
  const std::optional<seasons::LeaderboardUser> _noUser;
  collections::BindableProperty<bool> _false;
};

class NoTournamentResult final : public Object, public seasons::ILeaderboardPrizeCollectionHandlerModel {
 public:
  std::shared_ptr<seasons::LeaderboardResult> GetLatestPendingTournamentResult() override { return nullptr; }
  // There is no win to pass in, as GetLatestPendingTournamentResult() always returns null. This
  // function is not a coroutine, so the exception leaves the call itself and is not stored in the
  // returned task.
  Task<> CollectWin(std::shared_ptr<api::shared::ITournamentWin>) override {
    throw InvalidOperationException("There is no prize");
  }
  void ResetPreviousTournamentResults() override {}
};

void BindSeasonsStandIns(Container& container) {
  container.Bind<NoNewLeaderboard>().As<seasons::ILeaderboardModel>().OnlyInto<seasons::LeaderboardStartedHandler>();
  container.Bind<NoTournamentResult>()
      .As<seasons::ILeaderboardPrizeCollectionHandlerModel>()
      .OnlyInto<seasons::LeaderboardWinHandler>();
}

const Unbuilt kSeasons({.Bindings = {"SeasonsTabsInstaller"},
                        .Views = {"LeaderboardInfoPopupView", "LeaderboardStartedView", "LeaderboardEndView",
                                  "SeasonalChallengesInfoView"},
                        .StandIns = BindSeasonsStandIns});

}  // namespace
}  // namespace qs::app
