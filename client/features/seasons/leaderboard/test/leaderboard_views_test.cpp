/*
 * Checks the row selection of the player list as plain data, and the prize view on a test stage.
 * The row tests write the result as a short text, so that places, separators and the player's own
 * row can be compared at a glance. The prize test refills one view repeatedly, which also shows
 * that marks from an earlier call do not remain.
 */
#include <gtest/gtest.h>

#include "base/format.h"
#include "client/core/localisation/testing/texts.h"
#include "client/core/utils/engine/application_facade.h"
#include "client/features/seasons/leaderboard/leaderboard_view.h"
#include "client/gui/views/testing/view_stage.h"

namespace qs::seasons {
namespace {

// Such as "1 2 .. 57 (90)", with the player's own place in brackets.
std::string RowsOf(const std::vector<int>& places, int ownPlace, int lastRewardedPlace, int ownPoints = 0) {
  // The listed players are all called \"Somebody\", so the name \"You\" proves that the own row
  // takes its data from the player and not from the list.
  LeaderboardUsers users;
  for (const int each : places) users.push_back({.Name = "Somebody", .Place = each});
  std::string text;
  for (const auto& row : GetLeaderboardRows(users, {"You", ownPlace, ownPoints}, lastRewardedPlace)) {
    EXPECT_EQ(row.User.Name, row.IsYou ? "You" : "Somebody");
    if (!text.empty()) text += ' ';
    if (row.HasSeparator) text += ".. ";
    text += Format(row.IsYou ? "({0})" : "{0}", row.User.Place);
  }
  return text;
}

TEST(LeaderboardRows, LeaveOutPlacesWithoutAPrize) {
  // 57 follows 3 and gets a separator; the own row at 90 gets none, although 59 to 89 are missing.
  EXPECT_EQ(RowsOf({1, 2, 3, 57, 58, 90}, 90, 100), "1 2 3 .. 57 58 (90)");
  // 9 and 10 lie behind the last prize at 8. 12 does too, but stays as the player's own.
  EXPECT_EQ(RowsOf({1, 2, 9, 10, 12}, 12, 8), "1 2 (12)");
  EXPECT_EQ(RowsOf({1, 2, 12}, 12, 0), "(12)") << "there are no prizes";
  EXPECT_EQ(RowsOf({57, 58, 60}, 58, 100), "57 (58) .. 60") << "nothing is left out above the first row";
  EXPECT_EQ(RowsOf({1, 2}, 0, 100), "1 2") << "the player has no place yet";
  // The -1 keeps the player from matching the listed one at place 3, who is then a stranger behind
  // the last prize at 2.
  EXPECT_EQ(RowsOf({1, 2, 3}, 3, 2, -1), "1 2") << "somebody else has the first place without a prize";
}

TEST(LeaderboardRows, ShowEachOfTheTwoWhoShareAPlace) {
  const LeaderboardUsers users{{.Name = "Ann", .Place = 1, .Id = "1"},
                               {.Name = "Bob", .Place = 2, .Id = "2"},
                               {.Name = "Cat", .Place = 2, .Id = "3"}};
  const auto namesFor = [&](const LeaderboardUser& you) {
    std::string names;
    for (const auto& each : GetLeaderboardRows(users, you, 10)) names += each.User.Name + ' ';
    return names;
  };
  // The id decides first: \"3\" replaces Cat and leaves Bob, who has the same place. It also wins
  // over a differing place, as in the next line. The unknown id \"9\" falls back to the place and
  // takes the first match, Bob.
  EXPECT_EQ(namesFor({.Name = "You", .Place = 2, .Id = "3"}), "Ann Bob You ");
  EXPECT_EQ(namesFor({.Name = "You", .Place = 1, .Id = "3"}), "Ann Bob You ") << "the list is older than his place";
  EXPECT_EQ(namesFor({.Name = "You", .Place = 2, .Id = "9"}), "Ann You Cat ");
}

class LeaderboardViews : public testing::Test {
 protected:
  LeaderboardViews() { utils::ApplicationFacade::Instance().LocalizationManager = localisation::MakeTexts({}); }

  views::ViewStage _stage;
};

TEST_F(LeaderboardViews, MarkThePlayersPrizeAndTheWayToIt) {
  auto& view = _stage.Open<LeaderboardPrizesView>();
  view.Init();
  const auto isMarked = [](const auto& part) { return part->CurrentUserMarkers[0]->IsActive(); };
  const LeaderboardUsers top{{.Place = 1}, {.Place = 2}, {.Place = 3}};
  // A reward starts after its first number and includes its second: {2, 10} covers places 3 to 10,
  // so 10 marks the first row and 11 the second.
  const LeaderboardRewards rewards{{0, 1, 90'000, "First"}, {1, 2, 500}, {2, 10, 40, "Top 10"}, {10, 100, 30}};
  const struct {
    int Place, Card, Row;  // the marked ones, or -1
  } cases[] = {{1, 0, -1}, {2, 1, -1}, {3, -1, 0}, {10, -1, 0}, {11, -1, 1}, {101, -1, -1}};
  for (const auto& each : cases) {
    SCOPED_TRACE(each.Place);
    view.PopulateTopUsers(top, rewards, {.Place = each.Place});
    for (int i = 0; i < 2; ++i) {
      EXPECT_EQ(isMarked(view.Top3Rewards[i]), i == each.Card);
      EXPECT_EQ(isMarked(view.Top10000Rewards[i]), i == each.Row);
    }
    EXPECT_EQ(view.Top3ButtonCurrentUserMarkers[0]->IsActive(), each.Card >= 0);
    EXPECT_EQ(view.Top3ButtonNotCurrentUserMarkers[0]->IsActive(), each.Card < 0);
    EXPECT_EQ(view.Top10000ButtonCurrentUserMarkers[0]->IsActive(), each.Row >= 0);
  }
  EXPECT_EQ(view.Top10000Rewards[0]->TierName->GetText(), "Top 10");

  // The only player has place 2, so the first card shows the prize of that place, 80, and not the
  // first reward in the list. Just the third reward is left for the rows, which hides the second
  // row.
  view.PopulateTopUsers({{.Place = 2}}, {{0, 1, 70}, {1, 2, 80}, {2, 3, 90}}, {.Place = 9});
  EXPECT_EQ(view.Top3Rewards[0]->CoinReward->GetText(), "80");
  EXPECT_EQ(view.Top3Rewards[1]->CoinReward->GetText(), "500") << "no player takes the second card";
  EXPECT_TRUE(view.Top10000Rewards[0]->Owner().IsActive());
  EXPECT_FALSE(view.Top10000Rewards[1]->Owner().IsActive());

  _stage.Tap(view.Top10000Button);
  EXPECT_TRUE(!view.Top3Panel->IsActive() && view.Top10000Panel->IsActive());
  _stage.Tap(view.Top3Button);
  EXPECT_TRUE(view.Top3Panel->IsActive() && !view.Top10000Panel->IsActive());
}

}  // namespace
}  // namespace qs::seasons
