/*
 * Opens mission widget parts on an engine stage and checks what they show for given objectives,
 * bets, rewards and timers. The tests feed small hand-made objectives to a part or to the state
 * selector, then read label texts, active flags or the address of the chosen part. Texts come from
 * a localisation table in the global application facade, which the fixture fills before a test
 * body and clears afterwards. Animation time passes when a test waits on the stage.
 */
#include <gmock/gmock.h>

#include "client/core/localisation/testing/texts.h"
#include "client/core/utils/engine/application_facade.h"
#include "client/features/missions/mission_display_type.h"
#include "client/features/missions/objective.h"
#include "client/features/missions/timers/mission_timer_view_models.h"
#include "client/features/missions/widget/parts/mission_widget_state_selector.h"
#include "client/features/rewards/testing/make_rewards.h"
#include "engine/motion/animator_script.h"
#include "engine/testing/stage.h"

namespace qs::missions {
namespace {

using testing::ElementsAre;
using testing::EndsWith;
using testing::IsEmpty;
using testing::StartsWith;
using Operator = api::shared::RelationalOperator;
namespace samples = rewards::samples;

// The name is a localisation key, so a label shows "Win 5 times" for it. A goal of 0 is allowed
// and gives an objective without measurable progress.
std::shared_ptr<Objective> InProgress(std::int64_t value, std::int64_t goal) {
  auto objective = std::make_shared<Objective>();
  objective->Name = "OBJECTIVE";
  objective->Status = MissionObjectiveStatusType::InProgress;
  objective->Targets = {std::make_shared<ObjectiveTarget>()};
  objective->Targets[0]->Value = value;
  objective->Targets[0]->TargetValue = goal;
  return objective;
}

// Carries nothing but a wager condition, because the text for a locked bet depends on the
// comparison and the threshold.
std::shared_ptr<Objective> ForBet(Operator comparison, std::int64_t threshold) {
  const auto wager = std::make_shared<api::shared::ThresholdRequirement>();
  wager->Type = api::shared::RequirementType::Wager;
  wager->RelationalOperator = comparison;
  wager->Threshold = threshold;
  const auto objective = std::make_shared<Objective>();
  objective->Conditions = {wager};
  return objective;
}

class MissionWidgetPartsTest : public testing::Test {
 protected:
  MissionWidgetPartsTest() {
    utils::ApplicationFacade::Initialize(
        {.LocalizationManager =
             localisation::MakeTexts({{"OBJECTIVE", "Win 5 times"},
                                      {"REWARD", "Get {0}"},
                                      {"COMPONENT:DIGIT_FORMATTING_THOUSANDS_LETTER", "K"},
                                      {"TOPBAR_WIDGET:NOTIFICATION_BET_IS_NOT_GREATER_THEN_NEEDED", "Bet from {0}"},
                                      {"TOPBAR_WIDGET:NOTIFICATION_BET_IS_NOT_LESS_THEN_NEEDED", "Bet to {0}"},
                                      {"TOPBAR_WIDGET:NOTIFICATION_BET_IS_NOT_EQUAL_TO_NEEDED", "Bet {0}"}})});
  }
  // The facade is global, so its texts must not leak into the next test. This body runs before
  // _stage is destroyed, so the texts are already gone while the scene is torn down.
  ~MissionWidgetPartsTest() override { utils::ApplicationFacade::Clear(); }

  Stage _stage;
};

// In portrait a premium mission and a chase take the daily look, the chase even when it is timed,
// while a frenzy keeps its own look in both listed cases. An empty display type falls back to the
// daily look.
TEST_F(MissionWidgetPartsTest, EachKindOfMissionsHasItsLook) {
  auto& selector = _stage.Open<MissionWidgetStateSelector>();
  const struct {
    const char* DisplayType;
    bool IsPortraitGame, IsTimed;
    // A reference, so that the checks below compare the addresses of the very parts that belong to
    // a look.
    const MissionWidgetProperties& Look;
  } cases[] = {
      {MissionDisplayType::DailyMission, false, false, *selector.Daily},
      {"", false, false, *selector.Daily},
      {MissionDisplayType::PremiumMission, false, false, *selector.Premium},
      {MissionDisplayType::PremiumMission, false, true, *selector.TimedObjectives},
      {MissionDisplayType::PremiumMission, true, false, *selector.Daily},
      {MissionDisplayType::MissionChase, false, false, *selector.MissionChase},
      {MissionDisplayType::MissionChase, false, true, *selector.TimedObjectives},
      {MissionDisplayType::MissionChase, true, true, *selector.Daily},
      {MissionDisplayType::TiersFrenzyMission, false, true, *selector.Frenzy},
      {MissionDisplayType::TiersFrenzyMission, true, false, *selector.Frenzy},
  };
  EXPECT_EQ(&selector.ObjectiveCompleted(), &selector.Daily->ObjectiveCompleted()) << "before the first mission";
  for (const auto& [displayType, isPortrait, isTimed, look] : cases) {
    SCOPED_TRACE(testing::Message() << displayType << " portrait " << isPortrait << " timed " << isTimed);
    selector.Initialize(displayType, isPortrait, isTimed);
    EXPECT_EQ(&selector.AvailableMissionObjective(), &look.AvailableObjective());
    EXPECT_EQ(&selector.GetMissionWidgetProgress(InProgress(1, 2)), &look.ObjectiveProgress());
    EXPECT_EQ(&selector.MissionWidgetLocked(), &look.ObjectiveLocked());
    EXPECT_EQ(&selector.ObjectiveCompleted(), &look.ObjectiveCompleted());
    // The failed part comes from the daily look, whichever look has been chosen.
    EXPECT_EQ(&selector.GetMissionsFailed(), selector.Daily->GetMissionsFailed.Get());
  }
}

TEST_F(MissionWidgetPartsTest, APremiumMissionShowsWhatUnlocksItExceptInPortrait) {
  auto& selector = _stage.Open<MissionWidgetStateSelector>();
  const auto unlocking = InProgress(1, 2);
  unlocking->Type = MissionObjectiveType::CoinsBought;
  // Held as an interface pointer to match what the selector returns: with several base classes,
  // the address of the interface can differ from that of the whole object.
  IMissionWidgetProgress* const part = selector.Premium->PreRequisiteObjectiveProgress.Get();
  const auto partFor = [&](const char* displayType, bool isPortrait, bool isTimed) {
    selector.Initialize(displayType, isPortrait, isTimed);
    return &selector.GetMissionWidgetProgress(unlocking);
  };
  EXPECT_EQ(partFor(MissionDisplayType::PremiumMission, false, false), part);
  // The timed flag switches the look in the table above, but it does not keep the unlocking part
  // away; portrait does.
  EXPECT_EQ(partFor(MissionDisplayType::PremiumMission, false, true), part);
  EXPECT_NE(partFor(MissionDisplayType::PremiumMission, true, false), part);
  EXPECT_NE(partFor(MissionDisplayType::DailyMission, false, false), part);
}

TEST_F(MissionWidgetPartsTest, ShowsNoPartUntilItIsAsked) {
  const auto& selector = _stage.Open<MissionWidgetStateSelector>();
  // The two looks have different types and an initializer list needs a single one, hence the casts
  // to their shared base.
  for (const MissionWidgetProperties* look : {static_cast<MissionWidgetProperties*>(selector.Daily.Get()),
                                              static_cast<MissionWidgetProperties*>(selector.MissionChase.Get())}) {
    EXPECT_FALSE(look->ObjectiveProgress().SceneObject().IsActive());
    EXPECT_FALSE(look->OverallMissionProgress->Owner().IsActive());
  }
  EXPECT_FALSE(selector.MissionChase->MissionExpired->Owner().IsActive());
}

TEST_F(MissionWidgetPartsTest, ShowsTheProgressInWholePercent) {
  auto& part = _stage.Open<ObjectiveProgressWidgetProperties>();
  // 999 of 1000 is 99.9 percent. The text drops the fraction, so it does not reach 100% before the
  // goal is met, while the bar keeps 0.999.
  part.UpdateView(InProgress(999, 1000));
  EXPECT_EQ(part.ObjectiveDetail->Label->GetText(), "Win 5 times");
  EXPECT_EQ(part.Progress->GetText(), "99%");
  EXPECT_FLOAT_EQ(part.ProgressBar->Progress(), 0.999f);

  // A goal of 0 must not end in a division by zero.
  part.UpdateView(InProgress(0, 0));
  EXPECT_EQ(part.Progress->GetText(), "0%") << "without a goal there is no progress";

  auto& unlocking = _stage.Open<PreRequisiteObjectiveProgressProperties>();
  unlocking.UpdateView(InProgress(1, 4));
  EXPECT_EQ(unlocking.ObjectiveDetail->Label->GetText(), "Win 5 times");
  EXPECT_FLOAT_EQ(unlocking.ProgressBar->Progress(), 0.25f);
}

TEST_F(MissionWidgetPartsTest, ALockedObjectiveTellsTheBetThatItNeeds) {
  auto& part = _stage.Open<ObjectiveProgressWidgetProperties>();
  // The calls share one part, so a call that sets no text leaves the previous one standing; the
  // last check relies on this order.
  const auto shown = [&](Operator comparison, std::int64_t threshold) {
    part.SetBetLocked(ForBet(comparison, threshold));
    return part.ObjectiveDetail->Label->GetText();
  };
  // 20,000 is shortened with the "K" of the text table, while 500 is below a thousand and stays as
  // it is.
  EXPECT_EQ(shown(Operator::GreaterThanOrEqual, 20'000), "Bet from 20K");
  EXPECT_EQ(shown(Operator::LessThan, 500), "Bet to 500");
  EXPECT_EQ(shown(Operator::Equal, 500), "Bet 500");
  // No bet text is written for this threshold, so "Bet 500" is what the Equal case before it left
  // behind.
  EXPECT_EQ(shown(Operator::LessThan, 0), "Bet 500") << "any bet qualifies";
}

TEST_F(MissionWidgetPartsTest, ShowsTheFirstRewardWithItsIcon) {
  auto& part = _stage.Open<MissionCompletedWidgetProperties>();
  part.Reward->TranslationKey = "REWARD";
  Objective objective;
  objective.Rewards = {samples::Coins(50'000), samples::Gems(3)};
  part.UpdateView(std::make_shared<Objective>(objective));
  // The sprite's number is left open here; what matters is that the tag comes first and the
  // shortened amount follows it.
  EXPECT_THAT(part.Reward->Label->GetText(), AllOf(StartsWith("Get <sprite="), EndsWith(">50K")));
  objective.Rewards = {samples::Box(0)};
  part.UpdateView(std::make_shared<Objective>(objective));
  EXPECT_EQ(part.Reward->Label->GetText(), "Get ") << "cards have no amount";
  objective.Rewards = {samples::Pack("reward_pack_gold")};
  part.UpdateView(std::make_shared<Objective>(objective));
  EXPECT_EQ(part.Reward->Label->GetText(), "Get <sprite=6>1");
  const std::string before = part.Reward->Label->GetText();
  // An objective without rewards leaves the label untouched, so the text of the pack must still be
  // there.
  part.UpdateView(std::make_shared<Objective>());
  EXPECT_EQ(part.Reward->Label->GetText(), before);
}

// A timer in mid-run, with 50 of 100 seconds left, running and not ended, so the timer views are
// expected to choose their running display.
struct TestTimer final : Object, IMissionTimerViewModel {
  TimeSpan TotalDuration() const override { return TimeSpan::FromSeconds(100); }
  TimeSpan RemainingTime() const override { return TimeSpan::FromSeconds(50); }
  bool TimerRunning() const override { return true; }
  bool IsEnded() const override { return false; }
  void Dispose() override {}
};

TEST_F(MissionWidgetPartsTest, AMissionChaseCountsItsObjectivesAndItsTime) {
  auto& selector = _stage.Open<MissionWidgetStateSelector>();
  auto& progress = *selector.MissionChase->Progress;
  // The total goes into the text alone. Segments are lit while their index is below the completed
  // count: 0 < 1 lights the first and 1 < 1 leaves the second dark, although the text counts five
  // objectives.
  progress.UpdateMissionView(1, 5);
  EXPECT_EQ(progress.MissionProgressWidget->Progress->GetText(), "1/5");
  const auto& segments = progress.MissionProgressWidget->ProgressSegments;
  ASSERT_EQ(segments.size(), 2u);
  EXPECT_TRUE(segments[0]->IsActive());
  EXPECT_FALSE(segments[1]->IsActive());

  // One call has to reach the timer views of both the progress part and the locked part.
  selector.SetMissionChaseTimer(Make<TestTimer>());
  for (const MissionTimerView* each :
       {progress.MissionTimer.Get(), selector.MissionChase->Locked->MissionTimer.Get()}) {
    EXPECT_TRUE(each->MissionRunningTimer->Owner().IsActive());
    EXPECT_FALSE(each->MissionNotStartedTimer->Owner().IsActive());
  }
}

TEST_F(MissionWidgetPartsTest, TurnsBetweenTheObjectiveAndItsMission) {
  auto& part = _stage.Open<SwapAnimationComponent>();
  std::vector<std::string> turns;
  const auto record = [&](const char* event) {
    part.SwapAnimator->AddListener(event, [&turns, event] { turns.push_back(event); });
  };
  // Added without a delay, so this event marks the start of a turn, unlike the completion events
  // that come half a second later.
  AnimatorScript::Add(AnimatorStimulus::Trigger("Swap"), "Swapped");
  AnimatorScript::Add(AnimatorStimulus::Trigger("Force Update"), "Forced");
  record("Swapped");
  record("Forced");

  _stage.Wait(1.9f);
  EXPECT_THAT(turns, IsEmpty());
  _stage.Wait(0.2f);
  EXPECT_THAT(turns, ElementsAre("Swapped"));
  _stage.Wait(3.3f);  // half a second to turn, and three to show the mission
  EXPECT_THAT(turns, ElementsAre("Swapped"));
  _stage.Wait(0.3f);
  EXPECT_THAT(turns, ElementsAre("Swapped", "Swapped"));

  // The turn that began at 5.5 seconds must not continue the old cycle when it completes; the next
  // swap has to come 2 seconds after this forced update.
  part.ForceUpdateOnObjective();  // in the middle of a turn
  _stage.Wait(1.9f);
  EXPECT_THAT(turns, ElementsAre("Swapped", "Swapped", "Forced"));
  _stage.Wait(0.2f);
  EXPECT_EQ(turns.size(), 4u);

  part.Owner().SetActive(false);
  // Ignored while the object is inactive. Enabling it again starts the cycle afresh, with the
  // 2-second wait for the objective.
  part.ForceUpdateOnObjective();
  _stage.Wait(5);
  EXPECT_EQ(turns.size(), 4u);
  part.Owner().SetActive(true);
  _stage.Wait(2.1f);
  EXPECT_EQ(turns.size(), 5u);
}

}  // namespace
}  // namespace qs::missions
