/*
 * Tests the parts around the mission items: the choice of an item for a kind of mission, the rule
 * for active missions, the locked tooltip, the search for the next reward milestone and the
 * premium info popup. The tests that need a stage with mission data use the shared fixture, the
 * popup has a view stage of its own, and the others work on plain objects.
 */
#include "client/features/missions/screen/items/frenzy_mission_list_item_view.h"
#include "client/features/missions/screen/items/mission_chase_list_item_view.h"
#include "client/features/missions/screen/items/persistence_mission_list_item_view.h"
#include "client/features/missions/screen/items/premium_mission_list_item_view.h"
#include "client/features/missions/screen/items/test/items_fixture.h"
#include "client/features/missions/screen/items/ui/premium_missions_info_popup.h"
#include "client/features/missions/screen/locked_tooltip.h"
#include "client/features/missions/screen/mission_list_item_view_provider.h"
#include "client/features/missions/screen/mission_view_models.h"
#include "client/features/missions/screen/next_milestone_extension.h"
#include "client/features/rewards/tiers/testing/fake_tier_rewards_model.h"
#include "client/gui/views/testing/view_stage.h"
#include "client/gui/views/view_definitions.h"

namespace qs::missions {
namespace {

using ScreenPartsTest = MissionItemsTest;

TEST_F(ScreenPartsTest, ItemsSuitTheKindOfMission) {
  const auto provider = GrowData<MissionListItemViewProvider>();
  struct Case {
    const char* Type;
    std::size_t Games;
    const ComponentType& Item;
  };
  // Only for daily missions does the number of games matter in this table: up to one gives the
  // plain item, two give the expanding one. An unknown type falls back to the plain item, even
  // with three games.
  const Case cases[] = {
      {"daily_mission", 0, ComponentType::Of<MissionListItemView>()},
      {"daily_mission", 1, ComponentType::Of<MissionListItemView>()},
      {"daily_mission", 2, ComponentType::Of<GlobalMissionListItemView>()},
      {"premium_missions", 2, ComponentType::Of<PremiumMissionListItemView>()},
      {"mission_chase", 1, ComponentType::Of<MissionChaseListItemView>()},
      {"tiers_frenzy_missions", 2, ComponentType::Of<FrenzyMissionListItemView>()},
      {"persistent", 1, ComponentType::Of<PersistenceMissionListItemView>()},
      {"cave_map", 1, ComponentType::Of<PersistenceMissionListItemView>()},
      {"persistent_frenzy_missions", 1, ComponentType::Of<PersistenceMissionListItemView>()},
      {"something new", 3, ComponentType::Of<MissionListItemView>()},
  };
  for (const Case& each : cases) {
    ActiveObjective objective;
    objective.MissionType = each.Type;
    // The added games are empty pointers, so the provider may count them but not look inside.
    objective.Games.resize(each.Games);
    // The provider returns an interface, and the cast to Component gives access to the real type,
    // which is then compared by name.
    const auto* item = dynamic_cast<Component*>(provider->GetMissionListItemView(objective, _stage.Canvas()));
    ASSERT_NE(item, nullptr) << each.Type;
    EXPECT_EQ(item->GetComponentType().Name(), each.Item.Name()) << each.Type;
  }
  EXPECT_NE(provider->GetExpiredMissionListItemView("mission_chase", _stage.Canvas()), nullptr);
  EXPECT_EQ(provider->GetExpiredMissionListItemView("daily_mission", _stage.Canvas()), nullptr);
}

// Frenzy and persistence missions do not count. An expired chase counts only once it has a diamond
// offer, and a running chase counts by itself.
TEST(MissionsViewModelTest, CountsOnlySomeKindsAsActive) {
  MissionsViewModel model;
  model.FrenzyMission.emplace();
  model.PersistenceMissions.emplace_back();
  EXPECT_FALSE(model.HasActiveMissions());
  model.ExpiredMissionChase.emplace();
  EXPECT_FALSE(model.HasActiveMissions());
  model.ExpiredMissionChase->DiamondTradeButtonsViewModel.emplace();
  EXPECT_TRUE(model.HasActiveMissions());
  // Removing the expired chase first makes sure that the running one alone gives the result.
  model.ExpiredMissionChase.reset();
  model.MissionChase.emplace();
  EXPECT_TRUE(model.HasActiveMissions());
}

TEST_F(ScreenPartsTest, TooltipHidesAfterAWhileOrAtTheNextTouch) {
  auto& tooltip = _stage.Open<LockedTooltip>();
  tooltip.Message->TranslationKey = "ZARNEL_NEEDED";
  const auto isShown = [&] { return tooltip.TooltipAnimator->GetBool("IsShown"); };
  const auto show = [&] { tooltip.Show(1500, effects::CollectionItemType::Zarnel); };
  show();
  EXPECT_THAT(_stage.TextOf(tooltip.Message), testing::EndsWith("1,500 to unlock"));
  // 2.9 and then 0.2 seconds step over the three-second limit, from just before it to just after.
  _stage.Wait(2.9f);
  EXPECT_TRUE(isShown());
  _stage.Wait(0.2f);
  EXPECT_FALSE(isShown());
  // Hiding has only begun here. The object stays active so that the animation can play, and the
  // animator's event, raised by hand below, switches it off.
  EXPECT_TRUE(tooltip.Owner().IsActive());
  _stage.RaiseEvent(tooltip, "HideAnimationFinished");
  EXPECT_FALSE(tooltip.Owner().IsActive());

  show();
  EXPECT_TRUE(tooltip.Owner().IsActive());
  // Any press hides the tooltip, so the tap need not hit it.
  _stage.TapAt({1, 1});
  EXPECT_FALSE(isShown());
}

struct Track final : Object, rewards::FakeTierRewardsModel {
  // The amount is ignored: a test sets Reached to say how far the player has come, with null for
  // no milestone yet.
  std::shared_ptr<rewards::RewardMilestone> GetMilestoneByAmount(std::int64_t) const override { return Reached; }
  std::shared_ptr<rewards::RewardMilestone> Reached;
};

TEST(NextMilestone, ContinuesInTheNextTier) {
  const auto makeTier = [](int id, int milestones) {
    auto tier = std::make_shared<rewards::RewardTier>();
    tier->Id = id;
    while (milestones--) tier->Milestones.push_back(std::make_shared<rewards::RewardMilestone>());
    return tier;
  };
  const auto first = makeTier(3, 2);
  const auto last = makeTier(4, 1);
  const auto track = Make<Track>();
  const auto next = [&] { return NextMilestoneExtension::GetNextRewardTierAndMilestone(*track, 0); };
  // Without a ladder there is neither a tier nor a milestone to find.
  EXPECT_EQ(next(), std::pair(NextMilestoneExtension::TierPtr(), NextMilestoneExtension::MilestonePtr()));

  track->Ladder.Set(std::make_shared<rewards::RewardTierList>(rewards::RewardTierList{first, last}));
  track->ShownTier.Set(first);
  // The two halves can belong to different tiers: the tier is the one after the shown tier 3,
  // while the milestone is the next to reach, which is still in tier 3.
  EXPECT_EQ(next(), std::pair(last, first->Milestones[0]));
  track->Reached = first->Milestones[0];
  EXPECT_EQ(next(), std::pair(last, first->Milestones[1]));
  track->Reached = first->Milestones[1];
  // Tier 3 is used up, so the search goes on with the first milestone of tier 4.
  EXPECT_EQ(next(), std::pair(last, last->Milestones[0]));
  track->ShownTier.Set(last);
  track->Reached = last->Milestones[0];
  // Nothing follows the last milestone of the last tier, so both halves are null.
  EXPECT_EQ(next(), std::pair(NextMilestoneExtension::TierPtr(), NextMilestoneExtension::MilestonePtr()));
}

TEST(PremiumMissionsInfo, ClosesOnlyWithItsButtonAndTellsItsOpener) {
  views::ViewStage stage;
  stage.Presenters().Bind<PremiumMissionsInfoPopup, PremiumMissionsInfoPopupPresenter>();
  const auto& definition = views::ViewDefinitions::PremiumMissionsInfoPopup;
  int closed = 0;
  const Action onClosed([&] { ++closed; });
  auto& popup = stage.OpenView<PremiumMissionsInfoPopup>(definition, {.Payload = views::Payload(onClosed)});
  // The back button must have no effect, and the wait gives a wrongly started closing time to
  // finish before the check.
  stage.PressBack();
  stage.Wait(2);
  EXPECT_TRUE(stage.Views().IsViewOpen(*definition));
  stage.Tap(popup.CloseButton);
  stage.WaitUntil([&] { return !stage.Views().IsViewOpen(*definition); });
  EXPECT_EQ(closed, 1);

  // Opened without a payload, the popup calls a default Action on closing, which must do no harm.
  stage.Tap(stage.OpenView<PremiumMissionsInfoPopup>(definition).CloseButton);
  stage.WaitUntil([&] { return !stage.Views().IsViewOpen(*definition); });
}

}  // namespace
}  // namespace qs::missions
