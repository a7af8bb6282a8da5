/*
 * Decides which tournament result the popup shows next, and builds it. Uncollected wins come
 * first, in the order of the service, and the previous tournament counts only if no win has a row
 * of the player. A win is shown with its prize and the player's real row, the previous tournament
 * with a made-up row just behind the last reward. Collecting goes through the service, which then
 * drops the win, so that the next call moves on.
 */
#include "client/features/seasons/tournaments/impl/leaderboard_prize_collection_handler_model.h"

#include <algorithm>
#include <cmath>

#include "api/shared/records.h"
#include "api/tournaments/records.h"
#include "client/core/account/current_user_info_model.h"
#include "client/features/rewards/tiers/tier_rewards_model.h"
#include "client/features/seasons/tournaments/impl/leaderboard_inserts.h"
#include "client/features/seasons/tournaments/impl/tournaments_service.h"
#include "client/features/seasons/tournaments/leaderboard_extensions.h"
#include "client/features/seasons/tournaments/leaderboard_model.h"

namespace qs::seasons {
namespace {

using api::shared::ITournamentWin;

constexpr std::size_t kMinimumTopPlayers = 3;

// 0 for what is no number of coins.
std::int64_t WholeCoins(float value) { return std::abs(value) < 0x1p63f ? static_cast<std::int64_t>(value) : 0; }

// Fills a short list up with rows that have nothing but a place: a single entry is followed by
// rows with the places 2 and 3.
LeaderboardUsers TopPlayers(const LeaderboardExtensions::Entries& entries) {
  LeaderboardUsers users = LeaderboardExtensions::CreateLeaderboardUsers(entries);
  while (users.size() < kMinimumTopPlayers) users.push_back({.Place = static_cast<int>(users.size()) + 1});
  return users;
}

// The popup lets the player collect his prize only in a rewarded place, so a winner has one, even if the backend's
// tiers are missing or end before his place. Otherwise the popup would open again whenever he closes it.
UserLeaderboardPosition PositionOfWinner(const LeaderboardUser& user) {
  // The one made-up tier reaches down to the player: to 40 for a winner at place 40, and to 1 if
  // his place is 0.
  return LeaderboardExtensions::CalculateUserLeaderboardPosition({{.ToPlace = std::max(user.Place, 1)}}, user, true);
}

std::shared_ptr<LeaderboardResult> ResultWithPrize(const std::shared_ptr<ITournamentWin>& win, LeaderboardUser user) {
  auto result = std::make_shared<LeaderboardResult>();
  result->TopLeaderboardUsers = TopPlayers(win->TopLeaderboard);
  result->ClosestTierLeaderboardUsers = LeaderboardExtensions::CreateLeaderboardUsers(win->ClosestTierLeaderboard);
  result->PossibleRewards = LeaderboardExtensions::CreatePossibleRewards(win->PayoutTiers);
  result->Position = PositionOfWinner(user);
  result->TournamentWin = win;
  // The fraction is cut off, so 12.75 gives 12. NaN and values of 2^63 or beyond give 0, because
  // casting them would be undefined.
  result->Prize = WholeCoins(win->Value);

  const auto neighbours = LeaderboardExtensions::CreateUserLeaderboardUsers(win->UserWinLeaderboard);
  LeaderboardInserts::InsertLocalUsers(result->TopLeaderboardUsers, neighbours);
  // Needs the rewards filled in above, and the row before it is moved away below.
  LeaderboardInserts::InsertClosestTierLeaderboardUsers(result->ClosestTierLeaderboardUsers, neighbours, user,
                                                        result->PossibleRewards);
  result->User = std::move(user);
  return result;
}

}  // namespace

std::shared_ptr<LeaderboardResult> LeaderboardPrizeCollectionHandlerModel::GetLatestPendingTournamentResult() {
  for (const auto& each : _service.UncollectedWins()) {
    // A win without a row of this account is passed over but stays in the service's list.
    if (auto user = FindOwnRow(each->UserWinLeaderboard)) return ResultWithPrize(each, std::move(*user));
  }
  const auto previous = _leaderboard.PreviousTournamentResults();
  if (!previous) return nullptr;
  auto result = ResultOf(*previous);
  const auto user = FindOwnRow(previous->UserWinLeaderboard);
  // If the rewards end at place 10, the made-up row has place 11. A real row at 7 has won
  // something; one at 11 or behind, one with place 0 or none at all leaves the result as it is.
  if (!user || user->Place < 1 || user->Place >= result->User.Place) return result;
  // He has won a prize in that tournament, so don't tell him that he won nothing.
  ResetPreviousTournamentResults();
  return nullptr;
}

std::optional<LeaderboardUser> LeaderboardPrizeCollectionHandlerModel::FindOwnRow(
    const LeaderboardExtensions::Entries& entries) const {
  std::optional<LeaderboardUser> row;
  for (const auto& each : entries) {
    // Only rank and points come from the entry; the rest is filled in by OwnRow. If several
    // entries match, the last one counts.
    if (each->Id == _account.GameAccountId()) row = _ownRow.At(each->Rank, each->Points);
  }
  return row;
}

// The player has won nothing, so his row is the first place without a reward.
std::shared_ptr<LeaderboardResult> LeaderboardPrizeCollectionHandlerModel::ResultOf(
    const api::tournaments::IPreviousTournament& tournament) const {
  // The closest tier, the win and the prize keep their defaults, as there is nothing to collect.
  auto result = std::make_shared<LeaderboardResult>();
  result->TopLeaderboardUsers = TopPlayers(tournament.TopLeaderboard);
  result->PossibleRewards = LeaderboardExtensions::CreatePossibleRewards(tournament.PayoutTiers);
  result->User = {.Place = LeaderboardExtensions::CalculateLastRewardedPlace(result->PossibleRewards) + 1,
                  .Points = -1};
  result->Position = LeaderboardExtensions::CalculateUserLeaderboardPosition(result->PossibleRewards, result->User,
                                                                             _tiers.IsTierFiveUnlocked());
  return result;
}

Task<> LeaderboardPrizeCollectionHandlerModel::CollectWin(std::shared_ptr<ITournamentWin> win) {
  // Checked here because the service dereferences the win at once.
  if (!win) throw InvalidOperationException("No win to collect");
  co_await _service.CollectWin(std::move(win));
}

void LeaderboardPrizeCollectionHandlerModel::ResetPreviousTournamentResults() {
  _leaderboard.ResetPreviousTournamentResults();
}

}  // namespace qs::seasons
