/*
 * Checks the list of ranks: its badge names, its scrolling, its rows and the claiming of rewards.
 * The screen tests first set the waiting rewards, then OpenRanks fetches ranks and rewards and
 * opens the view. Claims are then tapped row by row, with the backend answering slowly, with an
 * error or with a reward pack. The last test takes the badge bundle away to see where a failed
 * download leads.
 */
#include <gmock/gmock.h>

#include "base/promise_bridge.h"
#include "client/features/rewards/uncollected/uncollected_rewards_model.h"
#include "client/features/starscapes/commands/starscapes_commands.h"
#include "client/features/starscapes/ranks/testing/ranks_stage.h"
#include "client/features/starscapes/ranks/ui/starscapes_ranks_view.h"
#include "client/gui/views/view_definitions.h"

namespace qs::starscapes {
namespace {

using views::ViewDefinitions;

TEST(RankViewAssetIdMap, NamesTheBadgeOfALevelInLowerCase) {
  const auto map = GrowData<RankViewAssetIdMap>();
  // Leaves the entry added below as the sole mapping.
  map->AssetIdMap.Clear();
  auto& entry = map->AssetIdMap.Add();
  entry.BattlePassAssetId = "Rank_A";
  entry.RankViewAssetId = "Gold";
  // The look-up ignores case, and the result is lowered as well: "Gold" comes back as "gold". An
  // id without an entry is returned itself, in lower case.
  EXPECT_EQ(map->GetAssetId("RANK_a"), "gold");
  EXPECT_EQ(map->GetAssetId("Rank_B"), "rank_b");
}

TEST(RankList, ScrollsToTheCurrentRank) {
  // At a viewport of 500, level 4 scrolls to 200, while levels 9 and 10 both stop at 700, the end
  // of the list. At a viewport of 2000, level 9 stays at 0.
  const struct {
    int Level;
    float Viewport;
    float Offset;
  } cases[] = {{1, 500, 0}, {4, 500, 200}, {9, 500, 700}, {10, 500, 700}, {9, 2000, 0}, {10, 1300, -100}};
  for (const auto& each : cases) {
    SCOPED_TRACE(each.Level);
    EXPECT_EQ(ScrollOffsetToRank(each.Level, {100, 300, each.Viewport, 10}), each.Offset);
  }
}

class RanksScreenTest : public testing::Test {
 protected:
  // Each reward waits under an id that is 1000 higher than its own.
  void AnswerUncollected(const std::vector<std::string>& items) {
    // Call this before OpenRanks, which fetches the answer. No items give an empty list, so no
    // reward is waiting.
    JsonArray uncollected;
    for (const std::string& each : items) {
      const Json item = Json::Parse(each);
      uncollected.push_back(JsonObject{
          {"uncollected_reward_id", item["id"].As<int>() + 1000}, {"source", "battle_pass"}, {"item", item}});
    }
    _stage.Backend().Answer(RanksStage::kUncollected,
                            {.Body = Json(JsonObject{{"uncollected_rewards", uncollected}}).ToString()});
  }
  // The rewards are awaited before the view opens, so its rows know from the start what can be
  // claimed. The reference holds only while the view is open.
  StarscapesRanksView& OpenRanks() {
    _stage.StartWithRanks();
    _stage.Await(ToTask(_stage.Get<rewards::IUncollectedRewardsModel>().GetUncollectedRewards()));
    _stage.Container().Resolve<OpenStarscapesRanksCommand>()->Execute();
    _stage.WaitForView(*ViewDefinitions::StarscapesRanksView);
    return *_stage.All<StarscapesRanksView>().front();
  }
  // A row can refuse a claim in two ways: its container is hidden, or its button can't be tapped.
  // Rows count from 0, so row 0 is Rank 1.
  bool CanClaim(int row) {
    auto& view = *_stage.All<StarscapesRankView>()[row];
    return _stage.Find({view, "_claimButtonContainer"}).IsActive() && _stage.CanTap({view, "_claimButton"});
  }
  void Claim(int row) { _stage.Tap({*_stage.All<StarscapesRankView>()[row], "_claimButton"}); }

  RanksStage _stage;
};

TEST_F(RanksScreenTest, ListsTheRanks) {
  AnswerUncollected({});
  auto& view = OpenRanks();
  // Five ranks give four rows, because a row shows the way to the next rank and Rank 5 has none.
  // The number is where that next rank begins: 100 for Rank 1, up to 400 for Rank 4, which is
  // marked as the final row. With 220 points, Rank 3 is in progress at 220/300.
  const struct {
    const char *Name, *Text;
    const char* Part;
    bool IsFinal;
  } cases[] = {{"Rank 1", "100", "_claimedText", false},
               {"Rank 2", "200", "_claimedText", false},
               {"Rank 3", "220/300", "_progressText", false},
               {"Rank 4", "400", "_lockedText", true}};
  const auto rows = _stage.All<StarscapesRankView>();
  ASSERT_EQ(rows.size(), std::size(cases));
  for (std::size_t i = 0; i < rows.size(); ++i) {
    SCOPED_TRACE(cases[i].Name);
    EXPECT_EQ(_stage.TextOf({*rows[i], "_nameText"}), cases[i].Name);
    EXPECT_EQ(_stage.TextOf({*rows[i], cases[i].Part}), cases[i].Text);
    EXPECT_EQ(_stage.Find({*rows[i], "_nextRankHeader"}).IsActive(), !cases[i].IsFinal);
    // The first two ranks are complete, but no reward is waiting for them.
    if (i < 2) EXPECT_FALSE(CanClaim(static_cast<int>(i)));
  }
  EXPECT_TRUE(_stage.Home().IsStarscapesRanksViewOpen());
  _stage.Tap(view.CloseButton);
  _stage.WaitUntil([&] { return _stage.All<StarscapesRanksView>().empty(); });
  EXPECT_FALSE(_stage.Home().IsStarscapesRanksViewOpen());
}

TEST_F(RanksScreenTest, ClaimsTheRewardsOfEachRankOnce) {
  AnswerUncollected(
      {R"({"id": 102, "type": "coins", "value": 2000})",
       R"({"id": 103, "type": "reward_pack", "value": {"reward_pack_id": 1, "asset_id": "reward_pack_gold",
                         "rewards": [{"id": 1, "type": "coins", "value": 5}]}})"});
  // The half second keeps the first claim open long enough to check what is blocked meanwhile.
  _stage.Backend().Answer(RanksStage::kCollect, {.Body = "{}", .Seconds = 0.5});
  auto& view = OpenRanks();
  // Completing a rank earns the reward of the next one: row 0 claims reward 102, and row 1 claims
  // 103.
  ASSERT_TRUE(CanClaim(0) && CanClaim(1));
  Claim(0);
  // While one claim is under way, the other rows and the close button are blocked too.
  EXPECT_FALSE(CanClaim(0) || CanClaim(1) || _stage.CanTap(view.CloseButton));
  // The back button must not close the view during the claim either.
  _stage.PressBack();
  _stage.WaitUntil([&] { return _stage.CanTap(view.CloseButton); });
  EXPECT_FALSE(CanClaim(0));
  EXPECT_TRUE(_stage.Find({*_stage.All<StarscapesRankView>()[0], "_claimedPanel"}).IsActive());

  // Reward 103 is a pack, so this claim leaves the list for the reveal, whereas the coins of row 0
  // left it open.
  Claim(1);
  _stage.WaitForView(*ViewDefinitions::RewardPacksReveal);
  EXPECT_TRUE(_stage.All<StarscapesRanksView>().empty());
  EXPECT_TRUE(_stage.Home().IsStarscapesRanksViewOpen()) << "so the map opens the ranks again";
  EXPECT_EQ(_stage.Backend().Sent(RanksStage::kCollect).size(), 2u);
}

TEST_F(RanksScreenTest, LetsThePlayerClaimAgainAfterAFailure) {
  AnswerUncollected({R"({"id": 102, "type": "coins", "value": 2000})"});
  _stage.Backend().Answer(RanksStage::kCollect, {.Status = 400});
  auto& view = OpenRanks();
  Claim(0);
  _stage.WaitUntil([&] { return _stage.Shows("ERROR_"); });
  // The error is on screen at this point, so the test asks the buttons for their state and doesn't
  // try to tap them.
  EXPECT_TRUE(view.CloseButton->IsInteractable());
  EXPECT_TRUE(_stage.Find({*_stage.All<StarscapesRankView>()[0], "_claimButton"}).Get<Button>()->IsInteractable());
}

TEST_F(RanksScreenTest, LeadsOutOfAFailedDownload) {
  // The constructor of the stage put the badge there. Without it, the download for the ranks
  // fails.
  _stage.Bundles->Bundles.erase("ranks/badge");
  _stage.StartWithRanks();
  _stage.Container().Resolve<IOpenStarscapesHomeCommand>()->Execute("");
  _stage.WaitForView(*ViewDefinitions::StarscapesHome);
  _stage.Container().Resolve<OpenStarscapesRanksCommand>()->Execute();
  _stage.WaitForView(*ViewDefinitions::StarscapesReloadPopup);
  EXPECT_TRUE(_stage.All<StarscapesRanksView>().empty());
  _stage.Tap("GenericReloadPopupView/_button");
  // Leaving the reload popup closes the home beneath it as well, and the ranks don't open
  // afterwards.
  _stage.WaitUntil([&] { return !_stage.IsOpen(*ViewDefinitions::StarscapesHome); });
  EXPECT_FALSE(_stage.IsOpen(*ViewDefinitions::StarscapesRanksView));
}

}  // namespace
}  // namespace qs::starscapes
