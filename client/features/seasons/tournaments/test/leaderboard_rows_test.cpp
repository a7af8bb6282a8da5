/*
 * Checks how the rows around the player are merged into other lists, how payout tiers become
 * ranges of places, and how a place is judged against these ranges. RowsAt gives each list its own
 * points, so a merged list shows where its rows came from. RewardsFor sends plain user counts
 * through the real conversion, so the tests of the position depend on it too.
 */
#include <gmock/gmock.h>

#include "api/shared/records.h"
#include "client/features/seasons/tournaments/impl/leaderboard_inserts.h"
#include "client/features/seasons/tournaments/leaderboard_extensions.h"

namespace qs::seasons {
namespace {

using testing::ElementsAre;

// Rows at the places from `first` to `last`. The points tell from which list a row is.
LeaderboardUsers RowsAt(int first, int last, int points) {
  LeaderboardUsers rows;
  for (int place = first; place <= last; ++place) rows.push_back({.Place = place, .Points = points});
  return rows;
}

LeaderboardRewards RewardsFor(const std::vector<int>& userCounts) {
  LeaderboardExtensions::PayoutTiers tiers;
  for (const int each : userCounts) {
    // The two parts of the prize differ, so the expected 120 coins prove that both are added.
    tiers.push_back(std::make_shared<api::shared::PayoutTier>(
        api::shared::PayoutTier{.TierName = "Gold", .UsersCount = each, .FixedPrize = 100, .VariablePrize = 20}));
  }
  return LeaderboardExtensions::CreatePossibleRewards(tiers);
}

TEST(LeaderboardRows, GetTheRowsAroundThePlayer) {
  const struct {
    LeaderboardUsers Ranked, Window;
    std::vector<std::pair<int, int>> Merged;  // places and points
  } cases[] = {
      {RowsAt(1, 4, 1), RowsAt(3, 6, 2), {{1, 1}, {2, 1}, {3, 2}, {4, 2}, {5, 2}, {6, 2}}},
      {RowsAt(1, 4, 1), RowsAt(2, 3, 2), {{1, 1}, {2, 2}, {3, 2}, {4, 1}}},
      {RowsAt(1, 2, 1), RowsAt(5, 6, 2), {{1, 1}, {2, 1}, {5, 2}, {6, 2}}},
      {RowsAt(3, 4, 1), RowsAt(2, 3, 2), {{3, 1}, {4, 1}, {2, 2}, {3, 2}}},
      {RowsAt(1, 2, 1), {}, {{1, 1}, {2, 1}}},
      {{}, RowsAt(1, 2, 2), {{1, 2}, {2, 2}}},
  };
  // Where both lists have a place, the row of the window wins: 1 to 4 merged with 3 to 6 takes 3
  // and 4 from the window. Ranked rows before and behind the window stay, and a gap such as the
  // one between 2 and 5 is not filled.
  for (const auto& [ranked, window, merged] : cases) {
    // The merge changes its first argument in place, so it works on a copy of the constant case.
    LeaderboardUsers rows = ranked;
    LeaderboardInserts::InsertLocalUsers(rows, window);
    std::vector<std::pair<int, int>> found;
    for (const auto& each : rows) found.emplace_back(each.Place, each.Points);
    EXPECT_EQ(found, merged);
  }
}

TEST(LeaderboardRows, KeepThePlayersWhoShareAPlace) {
  const LeaderboardUser a{.Place = 1, .Id = "a"}, b{.Place = 2, .Id = "b"}, c{.Place = 2, .Id = "c"},
      d{.Place = 4, .Id = "d"}, e{.Place = 4, .Id = "e"}, f{.Place = 6, .Id = "f"};
  LeaderboardUsers rows{a, b, c, d};
  // The window begins with c at place 2. b has the same place but is missing from the window, and
  // must survive. c and d are in both lists and must appear once.
  LeaderboardInserts::InsertLocalUsers(rows, {c, d, e, f});
  EXPECT_THAT(rows, ElementsAre(a, b, c, d, e, f));
}

TEST(LeaderboardRows, EndWithThePlayersOwnBeyondTheRewards) {
  // Tiers of 1, 2 and 7 users end at place 10. A player at 10 still gets all three rows added to
  // the two that are there, which makes 5. At 11 he is behind the last prize and only one row is
  // added, which makes 3.
  for (const auto& [place, rows] : {std::pair{10, 5u}, {11, 3u}}) {
    LeaderboardUsers closestTier = RowsAt(8, 9, 1);
    LeaderboardInserts::InsertClosestTierLeaderboardUsers(closestTier, RowsAt(10, 12, 2), {.Place = place},
                                                          RewardsFor({1, 2, 7}));
    EXPECT_EQ(closestTier.size(), rows) << place;
  }
}

TEST(LeaderboardRewardsTest, CoverThePlacesInOrder) {
  const auto gold = [](int from, int to) { return LeaderboardReward{from, to, 120, "Gold"}; };
  // The start of a range is not part of it: 1 to 3 covers places 2 and 3.
  EXPECT_THAT(RewardsFor({1, 2, 7}), ElementsAre(gold(0, 1), gold(1, 3), gold(3, 10)));
}

TEST(LeaderboardRewardsTest, DecideThePlayersPosition) {
  using enum UserLeaderboardPosition;
  // One tier of 150 users makes 150 the last rewarded place, so 150 and 151 lie on either side of
  // the limit. The last two cases have a good place, but lack tier five or any rewards.
  const struct {
    std::vector<int> UserCounts;
    int Place;
    bool HasTierFive;
    UserLeaderboardPosition Position;
  } cases[] = {{{150}, 99, true, InTier5AndInTop100},   {{150}, 100, true, InTier5AndNotTop100},
               {{150}, 150, true, InTier5AndNotTop100}, {{150}, 151, true, InTier5NotEligibleForAReward},
               {{150}, 1, false, NotInTier5},           {{}, 1, true, NotInTier5}};
  for (const auto& each : cases) {
    EXPECT_EQ(LeaderboardExtensions::CalculateUserLeaderboardPosition(RewardsFor(each.UserCounts),
                                                                      {.Place = each.Place}, each.HasTierFive),
              each.Position)
        << each.Place;
  }
}

}  // namespace
}  // namespace qs::seasons
