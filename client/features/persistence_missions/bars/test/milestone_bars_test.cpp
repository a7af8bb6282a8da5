/*
 * Checks the two bars that show a whole mission with its milestones, the landscape one and the
 * portrait one that folds into a little bar. A completed objective makes the model refresh the
 * rewards; only when these are known does the bar celebrate, and only after the last objective is
 * the mission reported as complete. The tests step the stage to let the bar fill and raise the
 * animation events that end each phase. The last test fits the path of the reward animation
 * without any mission.
 */
#include "client/features/persistence_missions/bars/test/bars_fixture.h"
#include "engine/motion/animator_script.h"

namespace qs::persistence_missions {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

class MilestoneBarsTest : public BarsTest {
 protected:
  template <class Bar = PersistenceV3BarView>
  Bar& OpenBar() {
    return *FindBar<Bar>(OpenGame());
  }
  static float Fill(const MilestoneBarView& bar) { return bar.BigBar->ObjectiveProgress->Progress(); }
  static std::string Animation(const MilestoneBarView& bar) {
    std::string active;
    // The active flags are joined by a space in this fixed order, whatever the order in which they
    // were set, as in "Completed NoRewards". An empty text means that none is set.
    for (const char* each : {"RewardCollection", "Completed", "TimeUp", "Replay", "NoRewards", "IsProgressing"}) {
      if (bar.BigBar->BarAnimator->GetBool(each)) active += active.empty() ? each : std::string(" ") + each;
    }
    return active;
  }
  static bool IsOpen(const MilestoneBarView& bar) {
    // The flag is true when the notification is closed, hence the negation.
    return !bar.BigBar->ToolTip->NotificationViewAnimator->GetBool("Milestone");
  }
};

TEST_F(MilestoneBarsTest, ReachesAMilestoneAndCompletesTheMission) {
  SetMission("trail", "persistent", {10, 5, 0, 0});
  auto& bar = OpenBar();
  // The fill covers all four objectives: 10 + 5 of 40 gives 0.375. Later 16 of 40 gives 0.4 and 20
  // of 40 gives 0.5.
  EXPECT_EQ(Fill(bar), 0.375f);
  EXPECT_EQ(Animation(bar), "NoRewards");
  EXPECT_EQ(bar.BigBar->MilestoneCount(), 4u);
  EXPECT_TRUE(bar.BigBar->FindMilestone(0)->MilestoneProperties->ObjectiveCompletedPanel->IsActive());
  EXPECT_TRUE(bar.BigBar->FindMilestone(1)->MilestoneProperties->MilestoneReward->IsActive());

  Advance(1, 6);
  _stage.Wait(2);
  EXPECT_EQ(Fill(bar), 0.4f);
  EXPECT_EQ(Animation(bar), "NoRewards") << "no new milestone";

  LetRewardsWait({"trail1", "trail1"});
  Advance(1, 10);
  // Two steps are too short for the fill to arrive, so the bar is still progressing here. The
  // collection starts only when the fill has ended.
  _stage.Step(2);
  EXPECT_EQ(Animation(bar), "IsProgressing");
  _stage.Wait(2);
  EXPECT_EQ(Fill(bar), 0.5f);
  EXPECT_EQ(Animation(bar), "RewardCollection");
  EXPECT_EQ(bar.BigBar->RewardsCount->GetText(), "2");
  // The handle follows the icon itself. It is first moved under the dummy, so that the animation
  // can carry it, and is destroyed once the reward is collected.
  const Handle icon = &bar.BigBar->FindMilestone(1)->MilestoneProperties->MilestoneRewardIconTransform->Owner();
  _stage.RaiseEvent(bar.BigBar->BarAnimator, "OnRewardCollectionAnimSetUp");
  EXPECT_EQ(icon->Parent(), &bar.BigBar->RewardAnimation->RewardIconDummy->Owner());
  _stage.RaiseEvent(bar.BigBar->BarAnimator, "OnRewardCollected");
  _stage.Step();
  EXPECT_FALSE(icon);
  EXPECT_EQ(Animation(bar), "");
  EXPECT_TRUE(IsOpen(bar));
  EXPECT_TRUE(bar.BigBar->FindMilestone(1)->MilestoneProperties->ObjectiveCompletedPanel->IsActive());
  EXPECT_TRUE(bar.BigBar->FindMilestone(2)->MilestoneProperties->ObjectiveInProgressPanel->IsActive());

  // The last objective is still open, so this milestone must not count as the end of the mission.
  Advance(2, 10);
  EXPECT_THAT(_completed, IsEmpty());
  Advance(3, 10);
  EXPECT_THAT(_completed, ElementsAre("trail"));
  EXPECT_EQ(Fill(bar), 1);
  EXPECT_EQ(Animation(bar), "Completed");
  EXPECT_FALSE(bar.BigBar->ToolTip->Owner().IsActive());
}

TEST_F(MilestoneBarsTest, CelebratesNothingWhoseRewardsAreNotKnown) {
  SetMission("trail", "persistent", {5});
  auto& bar = OpenBar();
  // The objective is complete, but its rewards are unknown after a failed refresh, so the
  // completion is held back and not lost.
  _refresh->Fails = true;
  Advance(0, 10);
  EXPECT_THAT(_completed, IsEmpty());
  EXPECT_EQ(Animation(bar), "NoRewards");
  // An update alone is not enough; the rewards of "trail0" must be among those waiting.
  _rewards->Updated();  // the player has collected something else
  EXPECT_THAT(_completed, IsEmpty());
  LetRewardsWait({"trail0"});  // they arrive with a later refresh
  EXPECT_THAT(_completed, ElementsAre("trail"));
  // Once reported, the completion is not reported again when the rewards change later.
  LetRewardsWait({});
  EXPECT_THAT(_completed, ElementsAre("trail"));
}

TEST_F(MilestoneBarsTest, ReportsTheCompletionOnceAlthoughTwoAnswersCome) {
  SetMission("trail", "persistent", {5, 5});
  auto& bar = OpenBar();
  // Both refreshes wait for this one source, so a single result answers the two of them when both
  // objectives are already complete. Only one report may follow.
  _refresh->Answer.emplace();
  Advance(0, 10);
  Advance(1, 10);
  _refresh->Answer->TrySetResult();
  EXPECT_THAT(_completed, ElementsAre("trail"));
  EXPECT_EQ(Animation(bar), "Completed NoRewards");
  // The same id with unfinished progress counts as a new round, so its completion is reported a
  // second time.
  SetMission("trail", "persistent", {5});  // again
  UpdateMissions();
  EXPECT_EQ(Animation(bar), "NoRewards");
  Advance(0, 10);
  EXPECT_THAT(_completed, ElementsAre("trail", "trail"));
}

TEST_F(MilestoneBarsTest, ShowsWaitingRewardsOfAMissionThatIsOver) {
  const auto mission = SetMission("trail", "persistent", {10, 10});
  // The reward of "other" is left out, which makes the count 2. These rewards alone keep the bar
  // of a finished mission visible.
  LetRewardsWait({"trail0", "trail1", "other"});
  auto& bar = OpenBar();
  EXPECT_TRUE(bar.BigBar->PersistenceWidget->IsActive());
  EXPECT_EQ(bar.BigBar->RewardsCount->GetText(), "2");
  EXPECT_EQ(Animation(bar), "Completed");

  // This mission is complete and has no reward waiting, so there is nothing to show.
  SetMission("next", "persistent", {10});
  UpdateMissions();
  EXPECT_FALSE(bar.BigBar->PersistenceWidget->IsActive());
  SetMission("next", "persistent", {0});  // it can be played again
  UpdateMissions();
  EXPECT_TRUE(bar.BigBar->PersistenceWidget->IsActive());
}

TEST_F(MilestoneBarsTest, ComesBackIfTheRewardsOfACompleteMissionAreLate) {
  SetMission("trail", "persistent", {10});
  auto& bar = OpenBar();
  EXPECT_FALSE(bar.BigBar->PersistenceWidget->IsActive());
  // The bar was hidden when the game opened, yet it must go on listening, or rewards that arrive
  // late could not be reached from here.
  LetRewardsWait({"trail0"});
  EXPECT_TRUE(bar.BigBar->PersistenceWidget->IsActive());
  EXPECT_EQ(bar.BigBar->RewardsCount->GetText(), "1");
}

TEST_F(MilestoneBarsTest, MakesRoomForTheNextMissionWhenThePlayerChoosesToPlay) {
  const auto next = SetMission("next", "persistent", {0});
  const auto paid = SetMission("trail", "persistent", {10});
  // Each SetMission replaces the whole list, so both missions are put back together, the finished
  // one first.
  _missions->All = {paid, next};
  LetRewardsWait({"trail0"});
  auto& bar = OpenBar();
  // Collecting the last reward does not switch the mission. The full bar stays until the player
  // chooses a game, and then shows the next mission with 0 of 10.
  LetRewardsWait({});
  EXPECT_EQ(Fill(bar), 1);
  Model().SetCurrentGameId(1);  // as the list of missions does
  EXPECT_EQ(Fill(bar), 0);
}

TEST_F(MilestoneBarsTest, OpensTheTooltipWhenTheBetIsTooLowAndThePopupOnATap) {
  const auto mission = SetMission("trail", "persistent", {0});
  RequireBet(*mission->Objectives[0], 5000);
  auto& bar = OpenBar();
  auto& tooltip = *bar.BigBar->ToolTip;
  EXPECT_TRUE(tooltip.NotificationViewAnimator->GetBool("Locked"));
  tooltip.DismissNotification();
  // A bet of 2000 is still below 5000, so nothing has changed and the dismissed tooltip stays
  // closed. At 5000 the lock opens, which is news and shows the tooltip again.
  SetBet(2000);
  EXPECT_FALSE(IsOpen(bar));
  SetBet(5000);
  EXPECT_TRUE(IsOpen(bar));
  EXPECT_FALSE(tooltip.NotificationViewAnimator->GetBool("Locked"));

  bar.BigBar->CollectButton->Clicked();
  ASSERT_EQ(_popups->Lists.size(), 1u);
  EXPECT_EQ(_popups->Lists[0].Mission, mission);
  // This bar has nothing to do when the popup closes, unlike the portrait bar, which passes an
  // action in order to fold.
  EXPECT_FALSE(_popups->Lists[0].CloseAction);
  // These properties no longer carry the permission for popups that the fixture gave, so the
  // button must stop responding.
  _stage.States().Properties.Set(std::make_shared<app::StateProperties>());
  EXPECT_FALSE(bar.BigBar->CollectButton->Interactable);
}

TEST_F(MilestoneBarsTest, LocksTheNextMissionToo) {
  RequireBet(*SetMission("trail", "persistent", {0})->Objectives[0], 5000);
  auto& tooltip = *OpenBar().BigBar->ToolTip;
  // Dismissing the first notification shows that the second mission opens one of its own, although
  // the bar was locked before as well.
  tooltip.DismissNotification();
  RequireBet(*SetMission("next", "persistent", {0})->Objectives[0], 7000);
  UpdateMissions();
  EXPECT_TRUE(tooltip.NotificationViewAnimator->GetBool("Locked"));
  EXPECT_FALSE(tooltip.NotificationViewAnimator->GetBool("Milestone"));
}

TEST_F(MilestoneBarsTest, TheFrenzysMissionEndsWithIt) {
  _labOverdrive->Current = collectables::LabOverdriveState::Active;
  // The event ends in 30 minutes but the mission only in 24 hours. After one hour the bar must
  // show that time is up, so the earlier end counts.
  _labOverdrive->Event = {.EndTime = Now() + TimeSpan::FromMinutes(30)};
  _labOverdrive->Mission = SetMission("frenzy", "persistent_frenzy_missions", {0});
  auto& bar = OpenBar();
  Tick();
  EXPECT_TRUE(bar.BigBar->BarTimer->TimerAnimator->GetBool("TimerActive"));
  _stage.Clock().Advance(TimeSpan::FromHours(1));
  Tick();
  EXPECT_EQ(Animation(bar), "TimeUp NoRewards");
  // A change that still says Active fetches nothing; only the expired state makes the missions be
  // fetched, and just once.
  _labOverdrive->StateChanged();
  EXPECT_EQ(_missions->Fetches, 0);
  _labOverdrive->Current = collectables::LabOverdriveState::Expired;
  _labOverdrive->StateChanged();
  EXPECT_EQ(_missions->Fetches, 1);
}

TEST_F(MilestoneBarsTest, ThePortraitBarFoldsByItself) {
  SetMission("trail", "persistent", {5, 0});
  // The orientation must be set before the game opens, since the selector picks the bar by it.
  _stage.Orientation().Portrait = true;
  auto& bar = OpenBar<PersistencePortraitBarView>();
  EXPECT_FALSE(bar.IsFolded());
  // The extra half second leaves room for the switch itself after the waiting time has run out.
  _stage.Wait(PersistencePortraitBarView::SwitchBarTime + 0.5f);
  EXPECT_TRUE(bar.IsFolded());

  // While a game is being played a tap on the little bar is ignored. The same tap works after the
  // play has ended.
  _game->PlayStarted();
  bar.LittleBar->BarClick();
  EXPECT_TRUE(bar.IsFolded()) << "the reels spin";
  _game->PlayEnded();
  bar.LittleBar->BarClick();
  EXPECT_FALSE(bar.IsFolded());

  bar.BigBar->BarClick();
  // Twice the usual time passes without folding, because the open popup holds the bar. Its
  // CloseAction is what folds it again.
  _stage.Wait(PersistencePortraitBarView::SwitchBarTime * 2);
  EXPECT_FALSE(bar.IsFolded()) << "the popup is open";
  ASSERT_EQ(_popups->Lists.size(), 1u);
  _popups->Lists[0].CloseAction();
  EXPECT_TRUE(bar.IsFolded());

  // A hidden bar stays hidden.
  bar.LittleBar->BarClick();
  // A complete mission without rewards hides the bar. The timer that began with the unfolding must
  // not bring back the little bar when it runs out.
  SetMission("next", "persistent", {10});
  UpdateMissions();
  _stage.Wait(PersistencePortraitBarView::SwitchBarTime * 2);
  EXPECT_FALSE(bar.BigBar->PersistenceWidget->IsActive());
  EXPECT_FALSE(bar.LittleBar->PersistenceWidget->IsActive());
}

TEST_F(MilestoneBarsTest, TheFoldedPortraitBarUnfoldsForNews) {
  SetMission("trail", "persistent", {5});
  _stage.Orientation().Portrait = true;
  auto& bar = OpenBar<PersistencePortraitBarView>();
  // The script answers the trigger for unfolding with an event, so the test can count how often
  // the bar unfolds.
  AnimatorScript::Add(AnimatorStimulus::Trigger(PersistencePortraitBarView::SmallToBig), "Unfolded");
  int unfolded = 0;
  bar.TransitionAnimator->AddListener("Unfolded", [&] { ++unfolded; });
  bar.SwitchToLittleBar();
  Advance(0, 10);
  _stage.Step();
  EXPECT_EQ(unfolded, 1) << "the mission is completed";
  // The bar must be folded again first, or the next mission would have nothing to unfold.
  bar.SwitchToLittleBar();
  SetMission("next", "persistent", {5});
  UpdateMissions();
  _stage.Step();
  EXPECT_EQ(unfolded, 2);
}

TEST(RewardCompleteAnimation, FitsThePathToTheDistance) {
  Stage stage;
  auto& animation = stage.Open<PersistenceRewardCompleteAnimationSetUp>();
  animation.DefaultHeight = 500;
  auto& icon = stage.Canvas().AddChild("Icon");
  animation.RewardStartTarget->SetAnchoredPosition({0, -250});
  // The icon is placed exactly on the start target, which lies 250 below its anchor. The path must
  // take this height of 250 and not the default of 500.
  icon.Rect().SetPosition(animation.RewardStartTarget->Position());
  animation.SetUpRewardAnim(icon.Rect());
  EXPECT_FLOAT_EQ(animation.PathEffectsTransform->SizeDelta().X, 50);
  EXPECT_FLOAT_EQ(animation.PathEffectsTransform->SizeDelta().Y, 250);
  // The speed must be fitted for each particle system, not just for the first, or their particles
  // would not match the shortened path.
  for (const auto& each : animation.ParticleSystems) EXPECT_FLOAT_EQ(each->VelocityOverLifetime->X, 2.15f);
}

}  // namespace
}  // namespace qs::persistence_missions
