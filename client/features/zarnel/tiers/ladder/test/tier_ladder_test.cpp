/*
 * Drives a ladder through LadderStage and checks what a player would see, in both forms. Tests
 * fill the model and then show the ladder; later changes go in through UpdateSubView. Expected
 * offsets are worked out from the stage's fixed heights, and the waits are tied to the delays and
 * durations of the list's scrolls, so changing either means working the numbers out again. One
 * test opens a single milestone row without a ladder.
 */
#include <gmock/gmock.h>

#include "client/features/zarnel/milestone_rewards_data.h"
#include "client/features/zarnel/tiers/ladder/test/ladder_stage.h"

namespace qs::zarnel {
namespace {

using testing::ElementsAre;
using testing::Pair;

constexpr const char* kTier = "RewardsTierContainerView";
constexpr const char* kRow = "MilestoneRewardItemView";
constexpr const char* kJackpot = "TopTierJackpotRewardItemView";

TEST(TierLadderTest, ListsTiersMilestonesAndTheJackpotInBothForms) {
  for (const bool isV2 : {false, true}) {
    LadderStage stage;
    stage.Model.IsV2Enabled = isV2;
    stage.Model.IntroAnimationSeen = true;
    // A tier's last milestone gets no row, so these four tiers list as headers alone, while the
    // two after them show one row each. The jackpot follows the fifth tier: below its row in the
    // second form, above it in the first.
    for (int i = 0; i < 4; ++i) stage.AddTier({CoinsAt(100 * i + 100)});
    stage.AddTier({CoinsAt(500), CoinsAt(600)});
    stage.AddTier({CoinsAt(700), CoinsAt(800)});
    stage.ShowLadder();
    if (isV2) {
      EXPECT_THAT(stage.Listed(),
                  ElementsAre(kTier, kTier, kTier, kTier, kTier, kRow, kJackpot, kTier, kRow, "BottomSpace"));
    } else {
      EXPECT_THAT(stage.Listed(),
                  ElementsAre(kTier, kTier, kTier, kTier, kTier, kJackpot, kRow, kTier, kRow, "BottomSpace"));
    }
    EXPECT_EQ(stage.Tier(0).TierItem->TierItemParent->IsActive(), isV2) << "the first form starts without a header";
    EXPECT_TRUE(stage.Tier(1).TierItem->TierItemParent->IsActive());
    EXPECT_FALSE(stage.View.TierFiveBanner->Owner().IsActive());
    // Outlasts the opening scroll of the second form, 0.5 s of delay and 1 s of movement, before
    // the stage goes away.
    stage.Wait(2);
  }
}

TEST(TierLadderTest, ReplacesTheJackpotByTheBannerOnceThereIsMoreToReach) {
  LadderStage stage;
  for (int i = 0; i < 5; ++i) stage.AddTier({CoinsAt(100 * i + 100)});
  stage.ShowLadder();
  ASSERT_TRUE(stage.View.GetTopTierJackpotRewardItemView());
  stage.Model.AdditionalTiersData = {.IsTierFiveUnlocked = true, .HasAdditionalTiers = true};
  stage.View.UpdateSubView(stage.Update());
  stage.Step();
  EXPECT_FALSE(stage.View.GetTopTierJackpotRewardItemView());
  // The spacers were chosen at setup. The update brings in no top spacer and leaves the ordinary
  // bottom one in place.
  EXPECT_THAT(stage.Listed(), ElementsAre(kTier, kTier, kTier, kTier, kTier, "BottomSpace"));

  std::vector<std::string> locations;
  stage.View.LeaderboardButtonClicked += [&](const std::string& each) { locations.push_back(each); };
  stage.Tap(stage.View.TierFiveBanner->LeaderboardButton);
  EXPECT_THAT(locations, ElementsAre("bar"));
}

TEST(TierLadderTest, PutsAPlusOnlyBetweenPerks) {
  LadderStage stage;
  stage.AddTier({CoinsAt(100)});
  stage.AddTier({CoinsAt(200)}).Rewards = {
      std::make_shared<rewards::Reward>(1, rewards::RewardType::ExtraZarnelBonus, false)};
  stage.ShowLadder();
  std::vector<std::string> perks;
  for (const auto& each : stage.Tier(1).PerksParent->Children()) perks.push_back(each->Name());
  EXPECT_THAT(perks, ElementsAre("BonusReadyReward", "PlusIcon", "BonusUpgradeReward"));
}

TEST(TierLadderTest, LeavesRoomForTheBanner) {
  LadderStage stage;
  stage.AddTier({CoinsAt(100)});
  // The spacers follow this data and not the number of tiers: here one tier gets the extra
  // spacers, while six tiers without the data get BottomSpace.
  stage.Model.AdditionalTiersData = {.IsTierFiveUnlocked = true, .HasAdditionalTiers = true};
  stage.ShowLadder();
  EXPECT_THAT(stage.Listed(), ElementsAre("ExtraTiersTopSpace", kTier, "ExtraTiersBottomSpace"));
}

TEST(TierLadderTest, CollectsAMilestoneOnce) {
  LadderStage stage;
  const auto reached = CoinsAt(100);
  stage.AddTier({reached, CoinsAt(200), CoinsAt(300)});
  stage.Model.ZarnelBalance = 150;
  stage.ShowLadder();
  const auto& button = stage.Row(0).CollectButton;
  EXPECT_FALSE(stage.Row(1).CollectButton->Interactable) << "not reached yet";
  stage.Tap(button);
  EXPECT_FALSE(stage.CanTap(button)) << "while the backend is asked";
  // Plays the part of a request that failed: the same milestone can be tapped again, so Collected
  // ends up with two entries. 10 is the id that AddTier gives the first tier.
  stage.View.ToggleCollectionOnItem(*reached, 10, true);
  stage.Tap(button);
  stage.View.ToggleCollectionOnItem(*reached, 10, false);
  EXPECT_FALSE(stage.CanTap(button));
  EXPECT_THAT(stage.Collected, ElementsAre(Pair(100, 10), Pair(100, 10)));
}

TEST(TierLadderTest, OffersTheTradeOnTheNextMilestoneOnly) {
  LadderStage stage;
  stage.AddTier({CoinsAt(100), CoinsAt(200), CoinsAt(300)});
  stage.AddTier({CoinsAt(400), CoinsAt(500)});
  stage.Model.ZarnelBalance = 150;
  stage.Model.TradeData = {
      .IsOffered = true, .Cost = 20, .HasEnoughDiamondsToUnlock = true, .NextMilestoneZarnelPoints = 200};
  stage.ShowLadder();
  // The ladder has three rows: 100 and 200 from the first tier and 400 from the second. The
  // milestones at 300 and 500 end their tiers and have none.
  const auto rowsWithTrade = [&] {
    std::vector<int> rows;
    for (int i = 0; i < 3; ++i) {
      if (stage.Row(i).TradeButtons->Owner().IsActive()) rows.push_back(i);
    }
    return rows;
  };
  int confirmations = 0;
  std::vector<shop::ShopTab> tabs;
  stage.View.ShowDiamondConfirmationPopup += [&] { ++confirmations; };
  stage.View.OpenShop += [&](shop::ShopTab tab) { tabs.push_back(tab); };
  EXPECT_THAT(rowsWithTrade(), ElementsAre(1));
  stage.Tap(stage.Row(1).TradeButtons->UnlockButton);
  EXPECT_EQ(confirmations, 1);

  auto update = stage.Update();
  update.TradeData.NextMilestoneZarnelPoints = 400;
  update.TradeData.HasEnoughDiamondsToUnlock = false;
  stage.View.UpdateSubView(update);
  EXPECT_THAT(rowsWithTrade(), ElementsAre(2));
  stage.Row(2).TradeButtons->Tooltip->GetMoreClicked();
  EXPECT_THAT(tabs, ElementsAre(shop::ShopTab::Diamonds));

  update.TradeData.NextMilestoneZarnelPoints = 300;
  stage.View.UpdateSubView(update);
  EXPECT_THAT(rowsWithTrade(), ElementsAre()) << "the step into the next tier has no row";
  // Brings the offer on 200 back first. Otherwise no row would show the trade even if
  // HideTradeButton did nothing.
  update.TradeData = stage.Model.TradeData;
  stage.View.UpdateSubView(update);
  stage.View.HideTradeButton();
  EXPECT_THAT(rowsWithTrade(), ElementsAre());
}

TEST(TierLadderTest, ShowsTheStateOfAMilestone) {
  // The first five fields are the input, the last three the expected row. A locked milestone keeps
  // its button but cannot be collected, and an automatic reward has no button. The highlight needs
  // an active frenzy, an extra reward and a milestone not yet collected; it does not need an
  // unlocked one, as the fifth case shows.
  struct {
    bool IsUnlocked, IsCollected, IsAutomatic;
    bool IsFrenzyActive, HasExtraReward;
    bool HasButton, CanCollect, IsHighlighted;
  } const cases[] = {
      {false, false, false, false, false, true, false, false}, {true, false, false, false, true, true, true, false},
      {true, true, false, true, true, true, false, false},     {true, false, false, true, true, true, true, true},
      {false, false, false, true, true, true, false, true},    {true, false, false, true, false, true, true, false},
      {true, false, true, false, false, false, false, false},
  };
  for (const auto& each : cases) {
    LadderStage stage;
    auto& row = stage.Open<MilestoneRewardItemView>();
    row.UncollectedKey = "COLLECT";
    row.CollectedKey = "COLLECTED";
    const auto milestone = CoinsAt(100);
    milestone->Rewards[0]->Autocollect = each.IsAutomatic;
    milestone->Rewards[0]->SetIsCollected(each.IsCollected);
    if (each.HasExtraReward) {
      milestone->MilestoneExtraReward =
          std::make_shared<BoostedRewardData>(100, BoostedRewardData::Rewards{rewards::samples::Gems()});
    }
    row.Configure(*milestone, each.IsUnlocked, each.IsFrenzyActive);
    const auto index = &each - cases;
    EXPECT_EQ(row.RewardsList->RewardViews().size(), each.HasExtraReward ? 2u : 1u) << index;
    EXPECT_EQ(row.ReadyToCollectIcon->Owner().IsActive(), each.IsUnlocked) << index;
    EXPECT_EQ(row.LockedIcon->Owner().IsActive(), !each.IsUnlocked) << index;
    EXPECT_EQ(row.CollectButton->Owner().IsActive(), each.HasButton) << index;
    EXPECT_EQ(row.CollectButton->Interactable, each.CanCollect) << index;
    EXPECT_EQ(row.MilestoneAnimator->GetBool("FrenzyActive"), each.IsHighlighted) << index;
    // Collecting has to end the highlight; for cases without one, the check below passes
    // trivially.
    if (each.IsHighlighted) row.SetRewardCollected(true, true);
    EXPECT_FALSE(each.IsHighlighted && row.MilestoneAnimator->GetBool("FrenzyActive")) << index;
  }
}

TEST(TierLadderTest, OpensAndClosesTiersInTheSecondForm) {
  LadderStage stage;
  stage.Model.IsV2Enabled = true;
  stage.Model.IntroAnimationSeen = true;
  stage.AddTier({CoinsAt(100), CoinsAt(200)});
  stage.AddTier({CoinsAt(300), CoinsAt(400)});
  stage.AddTier({CoinsAt(500), CoinsAt(600)});
  stage.ShowLadder();
  const auto heights = [&] {
    std::vector<float> all;
    for (int i = 0; i < 3; ++i) all.push_back(stage.Row(i).Rect().Size().Y);
    return all;
  };
  // The current tier is open. The rows of closed tiers stay in the list with a height of 0, so Row
  // still finds them.
  EXPECT_THAT(heights(), ElementsAre(100, 0, 0));
  EXPECT_FALSE(stage.Tier(2).ExpandButton->Owner().IsActive()) << "nothing follows the last tier";

  stage.Wait(2);
  const auto& button = stage.Tier(1).ExpandButton;
  stage.Tap(button);
  EXPECT_FALSE(stage.CanTap(button)) << "while the tier opens";
  stage.Wait(1);
  EXPECT_THAT(heights(), ElementsAre(100, 100, 0));
  EXPECT_EQ(stage.Row(1).Rect().LocalScale().X, 1);
  // Three headers, two open rows and the bottom spacer: 600 + 200 + 50 = 850. Closing the tier
  // takes off 100 again.
  EXPECT_EQ(stage.List.ListContainer->ContentHeight(), 3 * 200 + 2 * 100 + 50);
  stage.Tap(button);
  stage.Wait(1);
  EXPECT_THAT(heights(), ElementsAre(100, 0, 0));
  EXPECT_EQ(stage.List.ListContainer->ContentHeight(), 3 * 200 + 100 + 50);
}

TEST(TierLadderTest, ScrollsThroughTheWholeLadderTheFirstTime) {
  LadderStage stage;
  stage.Model.IsV2Enabled = true;
  stage.Model.CurrentTierIndex = 1;
  for (int i = 0; i < 5; ++i) stage.AddTier({CoinsAt(200 * i + 100), CoinsAt(200 * i + 200)});
  bool isSeen = false;
  // The event is raised while ShowLadder runs, so the handler has to be attached before it.
  stage.View.IntroAnimationSeen += [&] { isSeen = true; };
  stage.ShowLadder();
  EXPECT_TRUE(isSeen);
  EXPECT_EQ(stage.Row(3).Rect().Size().Y, 100) << "the last tier but one is open";
  // The intro waits 1 s before it moves, so after 0.9 s the list is still at the start.
  stage.Wait(0.9f);
  EXPECT_EQ(stage.Offset(), 0);
  EXPECT_FALSE(stage.CanTap(stage.Tier(0).ExpandButton));
  // Now 6.1 s have passed, just more than the delay of 1 s and the scroll of 5 s. The list is 1000
  // + 200 + 50 = 1250 high, which leaves 750 beyond the viewport.
  stage.Wait(5.2f);
  EXPECT_EQ(stage.Offset(), 5 * 200 + 2 * 100 + 50 - 500) << "the end of the list";
  // The way back takes 1 s of delay and 1 s of movement. It stops at 200 because the first tier is
  // closed and only as high as its header.
  stage.Wait(2.2f);
  EXPECT_EQ(stage.Offset(), 200) << "the header of the current tier";
  EXPECT_TRUE(stage.View.Canvas->Interactable);
}

TEST(TierLadderTest, OpensAtTheLastMilestoneOnceTheIntroIsSeen) {
  LadderStage stage;
  stage.Model.IsV2Enabled = true;
  stage.Model.IntroAnimationSeen = true;
  stage.Model.CurrentTierIndex = 1;
  // Reaches the milestones at 100 and 300. The first tier is thus open, with a reward still to
  // collect, and its row adds 100 to the offset below.
  stage.Model.ZarnelBalance = 350;
  for (int i = 0; i < 5; ++i) stage.AddTier({CoinsAt(200 * i + 100), CoinsAt(200 * i + 200)});
  stage.ShowLadder();
  EXPECT_FALSE(stage.View.Canvas->Interactable);
  stage.Wait(1.6f);
  EXPECT_EQ(stage.Offset(), 200 + 100 + 200) << "the first row of the second tier";
  EXPECT_TRUE(stage.View.Canvas->Interactable);
}

TEST(TierLadderTest, MovesTheCursorAndTheListToWhatIsUnlocked) {
  LadderStage stage;
  for (int i = 0; i < 4; ++i) stage.AddTier({CoinsAt(200 * i + 100), CoinsAt(200 * i + 200)});
  stage.Model.ZarnelBalance = 500;
  stage.ShowLadder();
  stage.View.Owner().SetActive(false);  // a loading screen covers the ladder before it is measured
  stage.Wait(1);
  EXPECT_EQ(stage.Offset(), 0);
  // The list now measures itself and still makes the scroll asked for at setup, as being hidden
  // did not clear that request.
  stage.View.Owner().SetActive(true);
  stage.Wait(1);
  // The first tier has no header, and the third is reached up to its row.
  EXPECT_EQ(stage.List.ProgressCursor->Size().Y, 100 + 2 * (200 + 100));
  // The list is 100 + 3 * 300 + 50 = 1050 high, so the largest offset is 550 and 450 fits.
  EXPECT_EQ(stage.Offset(), 700 - 250) << "in the middle";

  stage.Model.ZarnelBalance = 700;
  stage.View.UpdateSubView(stage.Update());
  stage.Wait(1);
  EXPECT_EQ(stage.List.ProgressCursor->Size().Y, 1000);
  // Centring 1000 would need 750, so the offset stops at 550.
  EXPECT_EQ(stage.Offset(), 1050 - 500) << "at the end";
}

}  // namespace
}  // namespace qs::zarnel
