/*
 * Turns the backend's leaderboard entries and payout tiers into rows and rewards, and tells from
 * them where the player stands. The functions keep no state of their own. The sizes of the tiers
 * are added up to ranges of places, the end of the last range is the last rewarded place, and the
 * player's place is compared with it.
 */
#include "client/features/seasons/tournaments/leaderboard_extensions.h"

#include <algorithm>
#include <utility>

#include "api/shared/records.h"
#include "client/features/rewards/tiers/tier_rewards_model.h"
#include "client/features/seasons/tournaments/leaderboard_model.h"
#include "client/features/wallet/balance_math.h"

namespace qs::seasons {
namespace {

constexpr int kTopMinimumPlace = 100;

}  // namespace

LeaderboardUsers LeaderboardExtensions::CreateLeaderboardUsers(const Entries& entries) {
  LeaderboardUsers users;
  for (const auto& each : entries) {
    users.push_back(
        {.Name = each->Name, .Place = each->Rank, .Points = each->Points, .PictureUrl = each->Image, .Id = each->Id});
  }
  return users;
}

const LeaderboardUser* LeaderboardExtensions::FindOwn(const LeaderboardUsers& users, const LeaderboardUser& own) {
  if (own.Points < 0) return nullptr;  // he has won nothing, and is only known to be behind the last prize
  // The account is looked up first, so of two rows at place 4 the one with his id is found. An
  // empty id must not be searched for, since it would match the first row that has no id either.
  // The place is the fallback for both an unknown id and one that the list lacks.
  auto found = own.Id.empty() ? users.end() : std::ranges::find(users, own.Id, &LeaderboardUser::Id);
  if (found == users.end()) found = std::ranges::find(users, own.Place, &LeaderboardUser::Place);
  // The pointer leads into the caller's list, so it is valid only until that list is changed or
  // destroyed.
  return found == users.end() ? nullptr : &*found;
}

LeaderboardUsers LeaderboardExtensions::CreateUserLeaderboardUsers(const Entries& entries) {
  LeaderboardUsers users = CreateLeaderboardUsers(entries);
  std::erase_if(users, [](const LeaderboardUser& each) { return each.Place == 0; });
  return users;
}

LeaderboardRewards LeaderboardExtensions::CreatePossibleRewards(const PayoutTiers& tiers) {
  LeaderboardRewards rewards;
  int place = 0;
  for (const auto& each : tiers) {
    // The old end becomes the start of this tier, while `place` moves on to the new end. Tiers of
    // 1, 2 and 7 users give 0 to 1, 1 to 3 and 3 to 10.
    const int from = std::exchange(place, static_cast<int>(wallet::Plus(place, each->UsersCount)));
    rewards.push_back({.FromPlace = from,
                       .ToPlace = place,
                       .CoinAmount = wallet::Plus(each->FixedPrize, each->VariablePrize),
                       .DisplayName = each->TierName});
  }
  return rewards;
}

int LeaderboardExtensions::CalculateLastRewardedPlace(const LeaderboardRewards& rewards) {
  return rewards.empty() ? 0 : rewards.back().ToPlace;
}

UserLeaderboardPosition LeaderboardExtensions::CalculateUserLeaderboardPosition(const LeaderboardRewards& rewards,
                                                                                const LeaderboardUser& user,
                                                                                bool hasTierFive) {
  const int last = CalculateLastRewardedPlace(rewards);
  // This has to come before the comparison below. Without rewards `last` is 0, and a player at
  // place 1 would count as one who is in the tier but behind the last prize.
  if (!hasTierFive || last < 1) return UserLeaderboardPosition::NotInTier5;
  if (user.Place > last) return UserLeaderboardPosition::InTier5NotEligibleForAReward;
  return user.Place < kTopMinimumPlace ? UserLeaderboardPosition::InTier5AndInTop100
                                       : UserLeaderboardPosition::InTier5AndNotTop100;
}

UserLeaderboardPosition LeaderboardExtensions::CalculateUserLeaderboardPosition(
    ILeaderboardModel& leaderboard, const rewards::ITierRewardsModel& tiers) {
  const auto& user = leaderboard.User();
  if (!user) return UserLeaderboardPosition::NotInTier5;
  return CalculateUserLeaderboardPosition(leaderboard.PossibleRewards(), *user, tiers.IsTierFiveUnlocked());
}

int LeaderboardExtensions::GetId(const api::shared::ITournamentWin& win) {
  // An id of 0 counts as not set, and then the other one is used.
  return win.TournamentWinId != 0 ? win.TournamentWinId : win.Id;
}

}  // namespace qs::seasons
