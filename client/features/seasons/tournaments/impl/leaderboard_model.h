/*
 * Holds ready-made copies of the leaderboard's data, so that readers never wait for the backend.
 * The private handlers fill these copies when the account, the init data or the tournament
 * changes, and the public methods hand them out or clear single notices. The service does the
 * requests, and the store remembers the last group between sessions.
 */
#pragma once

#include "api/init/forward.h"
#include "client/core/wiring/model.h"
#include "client/features/seasons/tournaments/impl/own_row.h"
#include "client/features/seasons/tournaments/impl/tournament.h"
#include "client/features/seasons/tournaments/leaderboard_model.h"

namespace qs::account {
class IUserService;
}
namespace qs::app {
class IPersistentStoreModel;
}

namespace qs::seasons {

class TournamentsService;

// Shows the player's first group in the first tournament.
class LeaderboardModel final : public Model, public ILeaderboardModel {
 public:
  LeaderboardModel();

  void Reset() override;

  // The notice stays set when a run ends, so the check of _isRunning keeps it from showing for a
  // tournament that is over.
  bool HasNewLeaderboardStarted() const override { return _isRunning.Value() && _isNewLeaderboardAvailable; }
  // The lists are returned by reference, so their content changes under the caller with the next
  // update.
  const LeaderboardUsers& TopLeaderboardUsers() const override { return _top; }
  const LeaderboardUsers& ClosestTierLeaderboardUsers() const override { return _closestTier; }
  const LeaderboardRewards& PossibleRewards() const override { return _rewards; }
  const std::optional<LeaderboardUser>& User() const override { return _user; }
  std::shared_ptr<api::tournaments::IPreviousTournament> PreviousTournamentResults() const override {
    return _previousResults;
  }
  collections::IBindableProperty<bool>& IsAnyTournamentRunning() override { return _isRunning; }
  collections::IBindableProperty<bool>& IsGracePeriod() override { return _isGracePeriod; }

  void NotifyNewLeaderboardAvailable() override;
  void NotifyLeaderboardStartedSeen() override { _isNewLeaderboardAvailable = false; }
  void ResetPreviousTournamentResults() override { _previousResults = nullptr; }
  void Refresh() override;
  void Startup() override;

 private:
  using Group = api::tournaments::IGroup;

  void OnUserChanged();
  void OnInitData(const std::shared_ptr<api::init::IInitData>& data);
  void OnStateChanged(TournamentState state);
  void OnGroupsUpdated();
  void UpdateLeaderboard();
  std::shared_ptr<Group> CurrentGroup() const;
  void TakeUser(const Group& group);
  void TakeClosestTier(const Group& group, const LeaderboardUsers& neighbours);
  void UpdatePreviousTournamentResults(std::int64_t currentGroupId);
  Task<> FetchPreviousResults(std::int64_t groupId);

  TournamentsService& _service = Inject<TournamentsService>();
  app::IPersistentStoreModel& _store = Inject<app::IPersistentStoreModel>();
  account::IUserService& _account = Inject<account::IUserService>();
  const OwnRow _ownRow;

  std::shared_ptr<Tournament> _tournament;  // null if there is none
  LeaderboardUsers _top;
  LeaderboardUsers _closestTier;
  // Used to place the player's row in the closest tier, so it has to be current before that list
  // is built.
  LeaderboardRewards _rewards;
  // Empty until the first group arrives and again after Reset.
  std::optional<LeaderboardUser> _user;
  // Null unless the results of a former group have been fetched. A change of account clears it,
  // and so does the prize handler.
  std::shared_ptr<api::tournaments::IPreviousTournament> _previousResults;
  collections::MutableBindableProperty<bool> _isRunning;
  collections::MutableBindableProperty<bool> _isGracePeriod;
  // Not touched by Reset, but cleared when the account changes.
  bool _isNewLeaderboardAvailable = false;
};

}  // namespace qs::seasons
