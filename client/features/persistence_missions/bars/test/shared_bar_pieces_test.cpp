/*
 * Checks the arithmetic behind the milestone bars and then the small views that the bars contain.
 * The first tests feed hand-made missions and rewards to plain functions and compare the numbers
 * or pointers that come back. The view tests open a progress bar, a timer or a tooltip on a Stage,
 * call it as a bar would, and read the animator flags and texts that result. The tests of the
 * timer and the tooltip share a fixture, which must provide the texts before a view is opened.
 */
#include <gmock/gmock.h>

#include "client/core/localisation/testing/texts.h"
#include "client/core/utils/engine/application_facade.h"
#include "client/features/missions/testing/sample_missions.h"
#include "client/features/persistence_missions/bars/ui/milestone_progress.h"
#include "client/features/persistence_missions/bars/ui/persistence_bar_timer.h"
#include "client/features/persistence_missions/bars/ui/persistence_bar_tooltip_view.h"
#include "client/features/rewards/packs/reward_pack_id.h"
#include "client/features/rewards/testing/make_rewards.h"
#include "client/gui/widgets/progress_bar.h"
#include "engine/testing/stage.h"

namespace qs::persistence_missions {
namespace {

using namespace rewards::samples;
using enum missions::MissionObjectiveStatusType;
using missions::MakeObjective;

TEST(MilestoneProgress, FollowsTheObjectives) {
  struct Case {
    std::vector<int> Progress;  // of 10; -1 means that the objective has not started
    int Milestone;
    float Fill;
  };
  // The fill is the index of the current milestone plus its own progress, divided by the number of
  // objectives. For 10, 10, 5 and one not started that is (2 + 0.5) / 4 = 0.625. In {5, 10} the
  // last objective is finished out of order, yet the first is still the current one, so the fill
  // is only 0.5 / 2 = 0.25.
  const Case cases[] = {
      {{10, 10, 5, -1}, 2, 0.625f}, {{10, 10, 10}, 2, 1}, {{-1, -1}, 0, 0}, {{10, -1}, 1, 0.5f}, {{10}, 0, 1},
      {{-1, 5, -1, -1}, 1, 0.375f}, {{5, 10}, 0, 0.25f},
  };
  for (const Case& each : cases) {
    SCOPED_TRACE(testing::PrintToString(each.Progress));
    const auto mission = missions::MakeMission("any", {});
    for (const int progress : each.Progress) {
      // The helper gets 0 instead of -1, and the status is then overwritten, because the search
      // for the milestone goes by status and not by progress.
      mission->Objectives.push_back(MakeObjective("any", std::max(progress, 0)));
      if (progress < 0) mission->Objectives.back()->Status = NotStarted;
    }
    EXPECT_EQ(FindCurrentMilestone(*mission), each.Milestone);
    EXPECT_EQ(CalculateFill(*mission, each.Milestone), each.Fill);
  }
  // Without objectives the search has nothing to look at and falls through to 0. CalculateFill
  // isn't called here, since it needs an objective at that index.
  EXPECT_EQ(FindCurrentMilestone(missions::Mission()), 0);
}

TEST(MilestoneProgress, ShowsTheRarestRewardOrElseTheLast) {
  EXPECT_EQ(FindTopReward({}), nullptr);
  const std::vector equal{Coins(), Gems()};
  // The pointers are compared, so the function has to hand back the very reward from the list.
  // Between two of equal priority the later one wins.
  EXPECT_EQ(FindTopReward(equal), equal.back());
  const auto gold = Pack(std::string(rewards::RewardPackId::Gold));
  // Gold stands in the middle, so neither the first nor the last place can explain the result.
  EXPECT_EQ(FindTopReward({Coins(), gold, Gems()}), gold);
}

// Goes through the conditions one by one: no replay data, a limit of 3 that isn't enabled, 0 of 3
// used, and 3 of 3 used. Only the third leaves a replay.
TEST(MilestoneProgress, KnowsWhetherReplaysAreLeft) {
  missions::Mission mission;
  EXPECT_FALSE(HasReplaysLeft(mission));
  const auto replays = std::make_shared<api::missions::MissionReplayability>();
  mission.Replayability = replays;
  replays->Limit = 3;
  EXPECT_FALSE(HasReplaysLeft(mission));
  replays->Enabled = true;
  EXPECT_TRUE(HasReplaysLeft(mission));
  replays->Current = 3;
  EXPECT_FALSE(HasReplaysLeft(mission));
}

// Two steps of half a second make the full second. The step uses the time before it is added, so
// the three calls work with parts 0, 0.5 and 1 and give 0, 0.35 and 0.7.
TEST(FillAnimationTest, ReachesTheTargetWithinASecond) {
  Stage stage;
  auto& bar = stage.Open<widgets::ProgressBar>();
  FillAnimation animation;
  EXPECT_FALSE(animation.Advance(bar, 0.7f, 0.5f));
  EXPECT_EQ(bar.Progress(), 0) << "starts slowly";
  EXPECT_FALSE(animation.Advance(bar, 0.7f, 0.5f));
  EXPECT_FLOAT_EQ(bar.Progress(), 0.35f);
  EXPECT_TRUE(animation.Advance(bar, 0.7f, 0.5f));
  EXPECT_EQ(bar.Progress(), 0.7f);

  // The bar is already beyond the new target, which counts as reached. It stays at 0.7 because the
  // animation began again with part 0; with the part of 1 from before, it would jump to 0.2.
  EXPECT_TRUE(animation.Advance(bar, 0.2f, 0.5f)) << "the next animation starts slowly too";
  EXPECT_EQ(bar.Progress(), 0.7f);
}

class BarPiecesTest : public testing::Test {
 protected:
  BarPiecesTest() {
    const auto texts = localisation::MakeTexts({
        {"PERSISTENCE:TIMER_MINUTES_TEXT", "min"},
        {"PERSISTENCE:TIMER_SECONDS_TEXT", "sec"},
        {"PERSISTENCE:MINBET", "Min bet "},
    });
    // The same texts go to the facade and to the stage's container, so a view finds them whichever
    // of the two it asks.
    utils::ApplicationFacade::Initialize({.LocalizationManager = texts});
    _stage.Container().Instance(texts).As<localisation::ILocalizationManager>();
  }

  Stage _stage;
};

TEST_F(BarPiecesTest, TheTimerCountsTheLastHourDown) {
  auto& timer = _stage.Open<PersistenceBarTimer>();
  struct Case {
    TimeSpan Left;
    std::string Shown;  // empty if hidden
  };
  // Minutes are rounded down, so 3599 seconds show 59, and below one minute the unit changes to
  // seconds. A full hour or more, zero and negative times hide the timer. One timer runs through
  // the cases in turn, so it must also hide again after it was shown.
  const Case cases[] = {
      {TimeSpan::FromMinutes(60), ""},
      {TimeSpan::FromSeconds(3599), "59 min"},
      {TimeSpan::FromSeconds(60), "1 min"},
      {TimeSpan::FromSeconds(30), "30 sec"},
      {TimeSpan(), ""},
      {TimeSpan::FromSeconds(-30), ""},
      {TimeSpan::FromHours(25), ""},
  };
  for (const Case& each : cases) {
    SCOPED_TRACE(each.Left.TotalSeconds());
    timer.SetTime(each.Left, false);
    EXPECT_EQ(timer.TimerAnimator->GetBool("TimerActive"), !each.Shown.empty());
    if (!each.Shown.empty()) {
      EXPECT_EQ(timer.TimeLeftNumber->GetText() + " " + _stage.TextOf(timer.TimeLeftText), each.Shown);
    }
  }
  // Half an hour would be shown, but the second argument hides the timer regardless of the time.
  timer.SetTime(TimeSpan::FromMinutes(30), true);
  EXPECT_FALSE(timer.TimerAnimator->GetBool("TimerActive"));
}

// Follows one milestone through opening, dismissal, a repeated call and a bet that no longer
// qualifies. In the animator, "Milestone" is false while the tooltip is open and true once it is
// dismissed.
TEST_F(BarPiecesTest, TheTooltipOpensWhenTheBetBeginsOrCeasesToQualify) {
  auto& tooltip = _stage.Open<PersistenceBarTooltipView>();
  auto& item = _stage.Open<PersistenceInGameListItemProperties>();
  auto& animator = *tooltip.NotificationViewAnimator;
  const PersistenceMilestoneBar milestone{MakeObjective("any", 0, {Coins(), Gems()}), &item};
  milestone.Milestone->Description = "Spin 10 times";
  const auto wager = std::make_shared<api::shared::ThresholdRequirement>();
  wager->Type = api::shared::RequirementType::Wager;
  wager->RelationalOperator = api::shared::RelationalOperator::GreaterThanOrEqual;
  wager->Threshold = 15'500;
  milestone.Milestone->Conditions = {wager};
  int closed = 0;
  tooltip.NotificationToToolTipCompleted += [&] { ++closed; };

  tooltip.Initialise();
  // Starts from the closed state, so that the false below can only come from the call that
  // follows.
  animator.SetBool("Milestone", true);
  tooltip.SetNotificationToolTip(milestone, true);
  EXPECT_FALSE(animator.GetBool("Milestone"));
  EXPECT_FALSE(animator.GetBool("Locked"));
  EXPECT_EQ(tooltip.DescriptionText->GetText(), "Spin 10 times");
  EXPECT_TRUE(tooltip.MoreRewardsIndicator->IsActive());
  // The milestone has two rewards, but the item shows just the top one, and the indicator stands
  // for the rest.
  EXPECT_EQ(item.RewardsView->RewardViews().size(), 1u);
  EXPECT_EQ(tooltip.TransitionToolTip->MilestoneRect, item.MilestoneRect);

  _stage.Tap(tooltip.DismissButton);
  EXPECT_TRUE(animator.GetBool("Milestone"));
  // The tap only starts the closing. The completed event is raised when the animation reports its
  // end.
  _stage.RaiseEvent(tooltip.NotificationViewAnimator, "OnCloseAnimationFinished");
  EXPECT_EQ(closed, 1);
  tooltip.SetNotificationToolTip(milestone, true);
  EXPECT_TRUE(animator.GetBool("Milestone")) << "nothing has changed";

  tooltip.SetNotificationToolTip(milestone, false);
  EXPECT_FALSE(animator.GetBool("Milestone"));
  EXPECT_TRUE(animator.GetBool("Locked"));
  // The threshold of the wager condition is appended to the text, with a separator for thousands.
  EXPECT_EQ(tooltip.LockedDescriptionText->GetText(), "Min bet 15,500");
}

}  // namespace
}  // namespace qs::persistence_missions
