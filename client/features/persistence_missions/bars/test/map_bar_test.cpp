/*
 * Checks the bar of the map missions, which fills anew for each objective, and the tooltips and
 * reward list that belong to it. Progress reaches the bar through the fixture, and the tests raise
 * the animation events by hand, because the bar waits for them before it moves on or hides.
 * Waiting on the stage lets the fill reach its new value. The reward list is tested alone, without
 * a mission or presenter.
 */
#include "client/features/persistence_missions/bars/test/bars_fixture.h"

namespace qs::persistence_missions {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

class MapBarTest : public BarsTest {
 protected:
  // A map mission must be set before this call, since another type yields no such bar and the
  // result is dereferenced at once.
  PersistenceV4BarView& OpenBar() { return *FindBar<PersistenceV4BarView>(OpenGame()); }
  static bool IsOpen(const PersistenceV4BarView& bar) {
    // The flag has the opposite sense of the question: it is false while the notification is open
    // and true once it is told to close.
    return !bar.NotificationTooltip->NotificationViewAnimator->GetBool("Milestone");
  }
};

TEST_F(MapBarTest, FillsForEachObjective) {
  // The first objective is done, so the bar shows the second alone: 5 of 10 gives 0.5, and the
  // finished one adds nothing.
  SetMission("map", "space_map", {10, 5, 0});
  auto& bar = OpenBar();
  EXPECT_EQ(bar.ObjectiveProgress->Progress(), 0.5f);
  EXPECT_TRUE(bar.GenericRewardLockedIcon->IsActive());
  Advance(1, 7);
  _stage.Wait(2);
  EXPECT_EQ(bar.ObjectiveProgress->Progress(), 0.7f);

  // The rewards must wait before the objective completes, because the notification is chosen from
  // them at that moment.
  LetRewardsWait({"map1"});
  Advance(1, 10);
  _stage.Wait(2);
  EXPECT_EQ(bar.State(), PersistenceBarState::MilestoneCompleted);
  EXPECT_EQ(bar.ObjectiveProgress->Progress(), 1);
  EXPECT_TRUE(IsOpen(bar));
  EXPECT_TRUE(bar.NotificationTooltip->RewardAvailableText->IsActive());
  // Until this event the bar stays full for the celebration. Then it turns to the third objective,
  // which has made no progress and is the last one.
  _stage.RaiseEvent(bar.BarAnimator, "MilestoneReached");
  EXPECT_EQ(bar.ObjectiveProgress->Progress(), 0);
  EXPECT_TRUE(bar.FinalObjectiveIcon->IsActive());
  EXPECT_FALSE(bar.ProgressTooltip->Owner().IsActive());

  Advance(2, 10);
  EXPECT_THAT(_completed, ElementsAre("map"));
  EXPECT_TRUE(bar.BarAnimator->GetBool("Completed"));
  EXPECT_TRUE(bar.GenericRewardCompletedIcon->IsActive());
  // A late event must not lead the bar on to a next objective, for none is left, nor take it out
  // of its final state.
  _stage.RaiseEvent(bar.BarAnimator, "MilestoneReached");  // of the objective before
  EXPECT_EQ(bar.State(), PersistenceBarState::MissionCompleted);
  bar.CollectButton->Clicked();
  EXPECT_THAT(_popups->Maps, ElementsAre("map"));
}

TEST_F(MapBarTest, TellsTheRewardsOfEachObjectiveAlsoAfterTheMissionsWereFetched) {
  SetMission("map", "space_map", {5, 0, 0});
  auto& bar = OpenBar();
  // The same id arrives with new objects, as after a fetch. Only the second objective loses its
  // rewards, so the bar must read the new objects to tell the two cases below apart.
  SetMission("map", "space_map", {5, 0, 0})->Objectives[1]->Rewards.clear();
  UpdateMissions();
  for (const std::size_t objective : {0, 1}) {
    Advance(objective, 10);
    _stage.Wait(2);
    EXPECT_EQ(bar.NotificationTooltip->RewardAvailableText->IsActive(), objective == 0);
    EXPECT_EQ(bar.NotificationTooltip->MovingForwardText->IsActive(), objective == 1);
    _stage.RaiseEvent(bar.BarAnimator, "MilestoneReached");
    // The notification must have finished closing, and the bar must have moved on, before the next
    // objective can be told of in the same way.
    _stage.RaiseEvent(bar.NotificationTooltip->NotificationViewAnimator, "OnCloseAnimationFinished");
  }
}

TEST_F(MapBarTest, ComesBackAfterTheEndOnlyIfRewardsWait) {
  SetMission("map", "cave_map", {10, 5});
  LetRewardsWait({"map0"});
  auto& bar = OpenBar();
  // The mission ends after 24 hours. Moving the clock is not enough, as the presenter looks at it
  // only on a tick.
  _stage.Clock().Advance(TimeSpan::FromHours(25));
  Tick();
  EXPECT_TRUE(bar.BarAnimator->GetBool("TimeUp"));
  // When the hiding ends the bar decides anew: one reward of "map0" still waits, so it returns
  // with the count 1.
  _stage.RaiseEvent(bar.BarAnimator, "OnHideBar");
  EXPECT_TRUE(bar.PersistenceWidget->IsActive());
  EXPECT_FALSE(bar.NotificationTooltip->Owner().IsActive());
  EXPECT_EQ(bar.RewardsCount->GetText(), "1");
  EXPECT_EQ(bar.FinalRewardParent->Children().size(), 2u) << "the former picture goes at the end of the frame";
  _stage.Step();
  EXPECT_EQ(bar.FinalRewardParent->Children().size(), 1u);

  // With nothing left to collect, the same event leaves the bar hidden.
  LetRewardsWait({});
  _stage.RaiseEvent(bar.BarAnimator, "OnHideBar");
  EXPECT_FALSE(bar.PersistenceWidget->IsActive());
}

TEST_F(MapBarTest, LocksWhenTheBetIsTooLow) {
  const auto mission = SetMission("map", "space_map", {0, 0});
  // The minimum equals the fixture's first bet, which shows that the limit itself is still
  // allowed.
  RequireBet(*mission->Objectives[0], 1000);
  auto& bar = OpenBar();
  auto& tooltip = *bar.NotificationTooltip;
  const auto isLocked = [&] { return tooltip.NotificationViewAnimator->GetBool("Locked"); };
  EXPECT_FALSE(isLocked());
  tooltip.SetToolTipVisibility(false);
  // The progress tooltip takes over once the notification has closed.
  _stage.RaiseEvent(tooltip.NotificationViewAnimator, "OnCloseAnimationFinished");
  EXPECT_TRUE(bar.ProgressTooltip->RewardsContainer->IsActive());

  SetBet(500);
  EXPECT_TRUE(isLocked());
  EXPECT_TRUE(IsOpen(bar));
  EXPECT_EQ(tooltip.LockedDescriptionText->GetText(), "Min bet 1,000");
  EXPECT_TRUE(bar.ProgressTooltip->LockedContainer->IsActive());
  EXPECT_FALSE(bar.ProgressTooltip->RewardsContainer->IsActive());
  tooltip.SetToolTipVisibility(false);
  // The bet was already too low at 500, so going down to 400 is no news and must not open the
  // dismissed notification again.
  SetBet(400);
  EXPECT_FALSE(IsOpen(bar));
}

TEST_F(MapBarTest, TheNextMissionBeginsAfresh) {
  // The bet of 1000 is below 5000, so the bar is locked from the start. With its single objective,
  // the mission is complete after one Advance.
  RequireBet(*SetMission("map", "space_map", {5})->Objectives[0], 5000);
  auto& bar = OpenBar();
  auto& tooltip = *bar.NotificationTooltip;
  Advance(0, 10);
  EXPECT_TRUE(tooltip.HeaderText->Owner().IsActive());

  RequireBet(*SetMission("next", "space_map", {5, 0})->Objectives[0], 5000);
  UpdateMissions();
  // The header of the completed mission must not linger, while the lock is worked out afresh from
  // the new objective's own minimum.
  EXPECT_FALSE(tooltip.HeaderText->Owner().IsActive());
  EXPECT_TRUE(tooltip.NotificationViewAnimator->GetBool("Locked"));
  EXPECT_TRUE(IsOpen(bar));

  // The answer comes when the mission is over.
  _refresh->Answer.emplace();
  // The refresh for this completion stays unanswered while the third mission takes over. The late
  // answer must not fill the new bar, which stays at 5 of 10.
  Advance(0, 10);
  SetMission("third", "space_map", {5, 0});
  UpdateMissions();
  _refresh->Answer->TrySetResult();
  _stage.Wait(2);
  EXPECT_EQ(bar.ObjectiveProgress->Progress(), 0.5f);
}

TEST_F(MapBarTest, ANotificationAskedForWhileItClosesOpensAgain) {
  SetMission("map", "space_map", {0, 0});
  auto& tooltip = *OpenBar().NotificationTooltip;
  std::vector<std::string> events;
  tooltip.NotificationToToolTipShown += [&] { events.push_back("shown"); };
  tooltip.NotificationToToolTipCompleted += [&] { events.push_back("closed"); };
  tooltip.SetToolTipVisibility(false);
  // The request is kept while the closing animation runs. When that ends the notification opens
  // again, and no completion is reported in between, so whoever waits for it does not go on too
  // early.
  tooltip.SetToolTipVisibility(true);
  EXPECT_TRUE(tooltip.NotificationViewAnimator->GetBool("Milestone")) << "it must close first";
  _stage.RaiseEvent(tooltip.NotificationViewAnimator, "OnCloseAnimationFinished");
  EXPECT_THAT(events, ElementsAre("shown", "shown"));
  EXPECT_FALSE(tooltip.NotificationViewAnimator->GetBool("Milestone"));
  tooltip.SetToolTipVisibility(false);
  _stage.RaiseEvent(tooltip.NotificationViewAnimator, "OnCloseAnimationFinished");
  EXPECT_THAT(events, ElementsAre("shown", "shown", "closed"));
}

// The list is opened on its own with one layout of three places, so the counts show where each
// picture went. Two packs of the same orb share a place, which turns three rewards into the counts
// 1, 1 and 0.
TEST(PersistenceRewardListTest, PutsEachKindOfOrbInOnePlace) {
  using namespace rewards::samples;
  using List = rewards::RewardList;
  Stage stage;
  auto& view = stage.Open<PersistenceRewardListView>();
  auto& layout = view.Layouts.Add();
  auto& parent = view.Owner().AddChild("Layout");
  layout.Parent = &parent;
  std::vector<Handle<GameObject>> places;
  for (int i = 0; i < 3; ++i) places.emplace_back(&parent.AddChild("Place"));
  layout.RewardParents = places;
  const auto icons = [&] {
    // Removed pictures go only at the end of a frame, so they would still be counted without this
    // step.
    stage.Step();
    std::vector<std::size_t> counts;
    for (const auto& each : places) counts.push_back(each->Children().size());
    return counts;
  };

  const auto rewards =
      std::make_shared<const List>(List{Pack("reward_pack_bronze"), Coins(), Pack("reward_pack_bronze")});
  view.SetRewards(rewards);
  EXPECT_THAT(icons(), ElementsAre(1, 1, 0));
  EXPECT_TRUE(parent.IsActive());
  const Handle shown = places[0]->Children()[0].get();
  // The very same list leaves the pictures alone. An equal list in a new object rebuilds them, so
  // it is the pointer that is compared and not the content.
  view.SetRewards(rewards);
  stage.Step();
  EXPECT_TRUE(shown);
  view.SetRewards(std::make_shared<const List>(*rewards));
  stage.Step();
  EXPECT_FALSE(shown);
  // A null list is allowed: it removes the pictures and hides the layout.
  view.SetRewards(nullptr);
  EXPECT_THAT(icons(), ElementsAre(0, 0, 0));
  EXPECT_FALSE(parent.IsActive());
}

}  // namespace
}  // namespace qs::persistence_missions
