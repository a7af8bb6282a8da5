/*
 * Turns the state of one tournament into the lists, the player's row and the flags that the
 * leaderboard interface hands out. Init data picks the tournament and attaches handlers to its
 * events. From then on a full update renews all lists, while a change of groups renews just the
 * player's row and the closest tier. Both paths also compare the group's id with the one in the
 * persistent store, so a new group, even after a restart, leads to a fetch of the former group's
 * results.
 */
#include "client/features/seasons/tournaments/impl/leaderboard_model.h"

#include <algorithm>

#include "api/init/records.h"
#include "api/tournaments/records.h"
#include "base/log/log.h"
#include "client/core/account/user_service.h"
#include "client/core/app/persistent_store_model.h"
#include "client/core/network/data_router.h"
#include "client/features/seasons/tournaments/impl/leaderboard_inserts.h"
#include "client/features/seasons/tournaments/impl/tournaments_service.h"
#include "client/features/seasons/tournaments/leaderboard_extensions.h"

namespace qs::seasons {
namespace {

// The player's group in the last leaderboard that the client has received, and the game account to which it belongs.
constexpr const char* kGroupKey = "TournamentGroupId";
constexpr const char* kGroupAccountKey = "TournamentGroupAccount";

}  // namespace

LeaderboardModel::LeaderboardModel() {
  _account.UserChanged += {this, &LeaderboardModel::OnUserChanged};
  Inject<network::IDataRouterService>().Subscribe<api::init::IInitData>({this, &LeaderboardModel::OnInitData});
}

// Empties what is shown and stops the requests, but keeps _tournament, so its handlers stay
// attached.
void LeaderboardModel::Reset() {
  _top.clear();
  _closestTier.clear();
  _rewards.clear();
  _user.reset();
  _service.StopUpdating();
}

// Also called for the first account after the program's start. That may be another one than before.
void LeaderboardModel::OnUserChanged() {
  _previousResults = nullptr;
  _isNewLeaderboardAvailable = false;
  std::string former;
  _store.GetValueWithKey(kGroupAccountKey, former);
  // If no account was stored, the group id stays and counts as the current account's from here on.
  if (!former.empty() && former != _account.GameAccountId()) _store.RemoveKey(kGroupKey);
  _store.AddOrUpdateKeyAndValue(kGroupAccountKey, _account.GameAccountId());
}

void LeaderboardModel::OnInitData(const std::shared_ptr<api::init::IInitData>& data) {
  _service.Initialise(*data);
  const auto& tournaments = _service.Tournaments();
  // The service keeps the object of a tournament that is still configured. Finding the same
  // pointer thus means that the handlers are attached already, and going on would attach them
  // twice.
  if (std::ranges::count(tournaments, _tournament) > 0) return;

  _tournament = tournaments.empty() ? nullptr : tournaments.front();
  // StateChanged tells only of later changes, so the state that the tournament already has is
  // taken over here.
  OnStateChanged(_tournament ? _tournament->State() : TournamentState::Disabled);
  if (!_tournament) return Log::Warn(nullptr, "No tournaments configured");
  _tournament->Updated += {this, &LeaderboardModel::UpdateLeaderboard};
  _tournament->GroupsUpdated += {this, &LeaderboardModel::OnGroupsUpdated};
  _tournament->StateChanged += {this, &LeaderboardModel::OnStateChanged};
}

void LeaderboardModel::OnStateChanged(TournamentState state) {
  // In the grace period both flags are true.
  _isRunning.Set(state == TournamentState::Running || state == TournamentState::Grace);
  _isGracePeriod.Set(state == TournamentState::Grace);
}

void LeaderboardModel::UpdateLeaderboard() {
  const auto group = CurrentGroup();
  if (!group) return Log::Warn(nullptr, "No tournament groups configured");
  TakeUser(*group);
  // Must come before TakeClosestTier, which passes the rewards on. A group without tiers or
  // without a top list keeps those from before.
  if (group->PayoutTiers) _rewards = LeaderboardExtensions::CreatePossibleRewards(*group->PayoutTiers);
  if (group->TopLeaderboard) _top = LeaderboardExtensions::CreateLeaderboardUsers(*group->TopLeaderboard);
  const auto neighbours = LeaderboardExtensions::CreateUserLeaderboardUsers(group->UserLeaderboard);
  LeaderboardInserts::InsertLocalUsers(_top, neighbours);
  TakeClosestTier(*group, neighbours);
  LeaderboardUpdated();
}

// Leaves _top and _rewards alone. An update with instances raises this event just before Updated,
// so the closest tier is then built twice, the second time with the new rewards.
void LeaderboardModel::OnGroupsUpdated() {
  const auto group = CurrentGroup();
  if (!group) return;
  TakeUser(*group);
  TakeClosestTier(*group, LeaderboardExtensions::CreateLeaderboardUsers(group->UserLeaderboard));
  LeaderboardUpdated();
}

// Reads _tournament without a check. It is set before the handlers that lead here are attached.
std::shared_ptr<LeaderboardModel::Group> LeaderboardModel::CurrentGroup() const {
  const auto& groups = _tournament->ActiveGroups();
  return groups.empty() ? nullptr : groups.front();
}

void LeaderboardModel::TakeUser(const Group& group) {
  UpdatePreviousTournamentResults(group.InstanceId);
  _user = _ownRow.At(group.UserRank, group.UserPoints);
}

// Dereferences _user, so TakeUser has to run first, as it does in both callers.
void LeaderboardModel::TakeClosestTier(const Group& group, const LeaderboardUsers& neighbours) {
  _closestTier = LeaderboardExtensions::CreateLeaderboardUsers(group.ClosestTierLeaderboard);
  LeaderboardInserts::InsertClosestTierLeaderboardUsers(_closestTier, neighbours, *_user, _rewards);
}

void LeaderboardModel::UpdatePreviousTournamentResults(std::int64_t currentGroupId) {
  std::int64_t lastGroupId = 0;
  const bool hasLastGroup = _store.GetValueWithKey(kGroupKey, lastGroupId);
  if (hasLastGroup && lastGroupId == currentGroupId) return;
  // With 7 stored and 8 coming in, 8 is stored and the results of 7 are fetched; 8 again changes
  // nothing. As the new id is stored before the fetch, a failed fetch is not repeated.
  _store.AddOrUpdateKeyAndValue(kGroupKey, currentGroupId);
  if (hasLastGroup) Spawn(FetchPreviousResults(lastGroupId));
}

Task<> LeaderboardModel::FetchPreviousResults(std::int64_t groupId) {
  try {
    _previousResults = co_await _service.GetPreviousInstance(groupId);
  } catch (...) {  // the player only misses the popup that says he has won nothing
    if (!IsCancellation(std::current_exception())) Log::Warn(this, "{0}", std::current_exception());
  }
}

void LeaderboardModel::NotifyNewLeaderboardAvailable() {
  // Set before the event, so that its handlers already see the new value.
  _isNewLeaderboardAvailable = true;
  LeaderboardStarted();
}

void LeaderboardModel::Refresh() { _service.UpdateOnce(); }
void LeaderboardModel::Startup() { _service.Startup(); }

}  // namespace qs::seasons
