/*
 * Tests how a mission is made from the backend's answer and what the helpers derive from it:
 * progress, kind, availability, rewards and the bets that qualify. The record tests start from one
 * complete answer, read by ReadMission, and some of them remove or change a single part of it. The
 * other tests put missions together in memory with WithObjectives or WithWager and set just the
 * fields that matter to the case, so they rely on the defaults of the rest.
 */
#include "client/features/missions/mission.h"

#include <gtest/gtest.h>

#include "api/runtime/reader.h"
#include "api/shared/records.h"
#include "base/collection_utils.h"
#include "client/features/missions/eligibility_extension.h"
#include "client/features/missions/mission_extensions.h"
#include "client/features/missions/missions_utils.h"
#include "client/features/missions/testing/fake_missions_model.h"
#include "client/features/rewards/testing/make_rewards.h"
#include "client/gui/widgets/localizable.h"

namespace qs::missions {
namespace {

using namespace rewards::samples;
using enum MissionObjectiveStatusType;
using rewards::RewardList;

// Mixes the forms that the reader has to accept: game ids as text, the start as a number and the
// end as a date in text, and a target of a kind it does not know. Several tests expect these very
// numbers, so a change here must be carried over to them.
constexpr const char* kAnswer = R"({"total_missions": 1, "missions": [{
  "id": 7, "instance_id": "m7", "display_type": "persistent", "progression_type": "sequential",
  "game_assignment": "list", "game_ids": ["205", "310"], "start_time": 1700000000, "end_time": "2026-01-01T00:00:00Z",
  "completion_time": {"enabled": true, "duration": 90, "retry": {"enabled": true, "limit": 2}},
  "image_url": "moon.png", "rewards": [], "has_timed_objectives": true,
  "objective_count_rewards": [{"count": 1, "rewards": [{"type": "gems", "value": 5}]}],
  "replayable": {"enabled": true, "limit": 3, "current": 1},
  "objectives": [{
    "instance_id": "o1", "template_id": 9000000000, "status": "in_progress", "type": "level_up_x_times",
    "targets": [{"type": "incremental", "value": 30, "target_value": 120}, {"type": "new_kind", "value": 1}],
    "limits": [{"value": 1, "limit_value": 5}],
    "rewards": [{"type": "coins", "value": 100}],
    "conditions": [{"type": "wager", "relational_operator": ">=", "threshold": 50000}],
    "completion_time": {"enabled": true, "duration": 60}
  }]}]})";

// Goes the whole way from the text through the API records to the client's Mission, so an expected
// exception may come from either step.
std::shared_ptr<Mission> ReadMission(std::string text = kAnswer) {
  const auto answer = api::Read<api::missions::MissionsData>(text);
  return CreateConcreteListFromInterface<Mission>(answer->Missions).at(0);
}

// Renames a member so that the reader misses it, while the text remains valid JSON. Only the first
// occurrence is replaced: for "completion_time" that is the mission's and not the objective's.
// `what` must occur in the answer, or replace throws out_of_range.
std::string Without(const std::string& what) {
  std::string text = kAnswer;
  text.replace(text.find(what), what.size(), "\"nothing\"");
  return text;
}

TEST(MissionRecord, IsMadeFromWhatTheBackendSends) {
  const auto mission = ReadMission();
  EXPECT_EQ(mission->InstanceId, "m7");
  EXPECT_EQ(mission->GameIds, (std::vector{205, 310}));
  EXPECT_EQ(mission->Type(), MissionType::Slot);
  // The mission's own duration, not the 60 seconds of its objective.
  EXPECT_EQ(mission->CompletionDuration, TimeSpan::FromSeconds(90));
  EXPECT_EQ(mission->Retry->Limit, 2);
  EXPECT_EQ(mission->Replayability->Limit, 3);

  const Objective& objective = *mission->Objectives.at(0);
  // The first of the mission's two game ids.
  EXPECT_EQ(objective.TargetGameId, 205);
  // Larger than 32 bits can hold, so a narrower type would fail here.
  EXPECT_EQ(objective.TemplateId, 9000000000);
  EXPECT_EQ(objective.Type, MissionObjectiveType::LevelUpXTimes);
  EXPECT_TRUE(objective.IsTimedObjective);
  EXPECT_EQ(objective.Targets.at(0)->TargetValue, 120);
  // An unknown kind of target is kept as Unknown and does not make the mission unreadable.
  EXPECT_EQ(objective.Targets.at(1)->Type, MissionObjectiveTargetType::Unknown);
  // 30 of 120 from the first target. The quarter is exact in binary, so the floats can be compared
  // for equality.
  EXPECT_EQ(mission->ProgressPercentage(), 0.25f);
  EXPECT_EQ(MissionExtensions::GetMinBet(mission->Objectives[0]), 50000);
}

TEST(MissionRecord, FailsWithoutWhatEveryMissionHas) {
  for (const char* member :
       {"\"game_ids\"", "\"completion_time\"", "\"objective_count_rewards\"", "\"targets\"", "\"conditions\""}) {
    EXPECT_THROW(ReadMission(Without(member)), ArgumentException) << member;
  }
  // Here a value is replaced and not a name: the game id becomes the text "nothing", which is no
  // number.
  EXPECT_THROW(ReadMission(Without("\"205\"")), FormatException);
}

TEST(MissionRecord, LeadsToAGameOnlyWhereItIsBoundToSome) {
  auto source = *api::Read<api::missions::MissionsData>(kAnswer)->Missions->at(0);
  // Builds a new mission on each call and reads `source` by reference, so the changes made between
  // the calls take effect.
  const auto targetGame = [&] {
    Mission mission;
    mission.Construct(std::make_shared<api::missions::Mission>(source));
    return mission.Objectives.at(0)->TargetGameId;
  };
  source.GameIds = std::vector<std::string>();
  // A mission bound to a list that is empty gives 0, which differs from the missing value of a
  // mission for all games below.
  EXPECT_EQ(targetGame(), 0);
  source.GameAssignment = api::shared::GameAssignmentType::All;
  EXPECT_EQ(targetGame(), std::nullopt);
}

TEST(MissionRecord, IsCopiedAsFarAsItMustBe) {
  const auto mission = ReadMission();
  const auto copy = mission->GetCopy();
  // Compares pointers, so the copy shares its objectives with the original: a change to one of
  // them shows in both. The image and the retry are not carried over.
  EXPECT_EQ(copy->Objectives, mission->Objectives);
  EXPECT_EQ(copy->ImageUrl, "");
  EXPECT_EQ(copy->Retry, nullptr);

  // Cloning an objective goes deeper, but not all the way. The clone has its own targets, so the
  // original keeps its 30, while the completion time is shared and the 1 shows up in the original.
  const auto clone = mission->Objectives[0]->Clone();
  clone->Targets[0]->Value = 99;
  clone->MissionCompletionTime->Duration = 1;
  EXPECT_EQ(mission->Objectives[0]->Targets[0]->Value, 30);
  EXPECT_EQ(mission->Objectives[0]->MissionCompletionTime->Duration, 1);
}

TEST(MissionRecord, IsValidWithARewardForEachStopOfAPersistentMission) {
  const auto mission = ReadMission();
  EXPECT_TRUE(mission->IsValid());
  // The answer has one reward for its one objective, which is valid. Two entries are not, and
  // neither is an empty list as long as the mission is persistent; as a daily mission it passes
  // without any.
  mission->Objectives[0]->Rewards.push_back(nullptr);
  EXPECT_FALSE(mission->IsValid());
  mission->Objectives[0]->Rewards.clear();
  EXPECT_FALSE(mission->IsValid());
  mission->DisplayType = "daily_mission";
  EXPECT_TRUE(mission->IsValid());
}

// Numbers the objectives "o0", "o1" and so on by their position, which the reward tests use as
// ids. Without a display type the mission keeps the default of Mission.
std::shared_ptr<Mission> WithObjectives(std::vector<MissionObjectiveStatusType> statuses,
                                        std::string displayType = "") {
  auto mission = std::make_shared<Mission>();
  if (!displayType.empty()) mission->DisplayType = displayType;
  for (const auto status : statuses) {
    auto objective = std::make_shared<Objective>();
    objective->InstanceId = "o" + std::to_string(mission->Objectives.size());
    objective->Status = status;
    mission->Objectives.push_back(std::move(objective));
  }
  return mission;
}

TEST(MissionProgress, IsUnknownBetweenTwoObjectives) {
  EXPECT_EQ(WithObjectives({Completed, InProgress})->ProgressStatus(), InProgress);
  EXPECT_EQ(WithObjectives({Completed, Completed})->ProgressStatus(), Completed);
  EXPECT_EQ(WithObjectives({NotStarted, NotStarted})->ProgressStatus(), NotStarted);
  // Two objectives are done and the third has not begun, so no single status fits. In the first
  // case above, one objective in progress is enough to decide.
  EXPECT_EQ(WithObjectives({Completed, Completed, NotStarted})->ProgressStatus(), Unknown);
  // With no objectives there is nothing left to do, so the mission counts as completed.
  EXPECT_EQ(WithObjectives({})->ProgressStatus(), Completed);
}

TEST(MissionProgress, IsTheSharesOfTheFirstTarget) {
  Objective objective;
  objective.Status = InProgress;
  // Copies the objective on each call, so the lines below can go on changing the same one.
  const auto progress = [&] {
    return MissionExtensions::CalculateMissionItemProgress(std::make_shared<Objective>(objective));
  };
  EXPECT_EQ(progress(), 0);
  objective.Targets = {std::make_shared<ObjectiveTarget>(ObjectiveTarget{{}, 150, 120})};
  // 150 of 120 is not capped at 1.
  EXPECT_EQ(progress(), 1.25f);
  objective.Targets = {std::make_shared<ObjectiveTarget>(ObjectiveTarget{{}, 0, 0})};
  // Dividing 0 by 0 would give NaN; the helper is expected to return 0 instead.
  EXPECT_EQ(progress(), 0);
  objective.Status = NotStarted;
  EXPECT_EQ(progress(), 0);
  objective.Status = Completed;
  // The target is still 0 of 0, so here the status decides and not the target.
  EXPECT_EQ(progress(), 1);
  EXPECT_EQ(MissionExtensions::GetCurrentObjectiveProgress(WithObjectives({Completed})), 1);
}

TEST(MissionKinds, GoByTheExactDisplayType) {
  const auto unnamed = WithObjectives({});
  EXPECT_TRUE(MissionExtensions::IsDailyMission(unnamed));
  unnamed->DisplayType = "";
  EXPECT_FALSE(MissionExtensions::IsDailyMission(unnamed));
  // The comparison is case-sensitive: a capital letter is enough to make it another kind.
  EXPECT_FALSE(MissionExtensions::IsPremiumMission(WithObjectives({}, "Premium_missions")));
  EXPECT_TRUE(MissionExtensions::IsProgressPack(WithObjectives({}, "mission_pack")));

  EXPECT_FALSE(MissionExtensions::IsLockedPremiumMission(nullptr));
  EXPECT_FALSE(MissionExtensions::IsLockedPremiumMission(WithObjectives({NotStarted}, "daily_mission")));
  // This mission and the next both have one completed objective of two, yet only this one is
  // locked. What counts is whether the first objective is completed.
  EXPECT_TRUE(MissionExtensions::IsLockedPremiumMission(WithObjectives({InProgress, Completed}, "premium_missions")));
  EXPECT_FALSE(MissionExtensions::IsLockedPremiumMission(WithObjectives({Completed, NotStarted}, "premium_missions")));
}

TEST(MissionKinds, AreBoltOnWhereEachObjectiveStartsWithDiamonds) {
  const auto mission = WithObjectives({NotStarted, NotStarted});
  mission->Objectives[0]->Rewards = {Currency("diamonds"), Coins()};
  // The second objective has no rewards yet, so diamonds in the first alone do not suffice.
  EXPECT_FALSE(MissionExtensions::IsBoltOnMissionWithDiamonds(mission));
  mission->Objectives[1]->Rewards = {Currency("diamonds")};
  EXPECT_TRUE(MissionExtensions::IsBoltOnMissionWithDiamonds(mission));
  // One diamond reward from each objective; the coins of the first are left out.
  EXPECT_EQ(MissionExtension::GetAllRewardsByType(mission->Objectives, {rewards::WrappedRewardType::Diamonds}).size(),
            2u);
}

TEST(MissionAvailability, EndsWithTheMoment) {
  const auto mission = std::make_shared<Mission>();
  mission->StartTime = DateTime(2026, 1, 1);
  mission->EndTime = DateTime(2026, 1, 2);
  // The start belongs to the period and the end does not, so a mission that follows at the same
  // moment does not overlap with this one.
  EXPECT_TRUE(MissionExtensions::IsMissionAvailable(mission, mission->StartTime));
  EXPECT_FALSE(MissionExtensions::IsMissionAvailable(mission, mission->EndTime));
}

std::shared_ptr<api::missions::IObjectiveCountReward> CountReward(int count, RewardList rewards) {
  auto reward = std::make_shared<api::missions::ObjectiveCountReward>();
  reward->Count = count;
  reward->Rewards = std::move(rewards);
  return reward;
}

TEST(ObjectiveRewards, IncludeAllForTheNumberCompleted) {
  const auto mission = WithObjectives({Completed, InProgress});
  const auto own = Gems(), first = Coins(1), second = Coins(2);
  mission->Objectives[1]->Rewards = {own};
  mission->ObjectiveCountRewards = {CountReward(2, {first}), CountReward(1, {Coins(9)}), CountReward(2, {second})};
  // One objective is completed, so finishing "o1" makes two. Its own reward comes first, followed
  // by both entries for a count of 2 in their order; the 9 coins for a count of 1 are left out.
  EXPECT_EQ(MissionExtensions::GetObjectiveRewards(mission, "o1").ToVector(), (RewardList{own, first, second}));
  EXPECT_EQ(MissionExtensions::GetObjectiveRewardsOfType(mission, "o1", {RewardType::Gems}).ToVector(),
            RewardList{own});
  // An id that the mission does not have gives an empty sequence and no error.
  EXPECT_TRUE(MissionExtensions::GetObjectiveRewards(mission, "o5").ToVector().empty());
}

TEST(UncollectedMissionRewards, BelongToTheirObjectives) {
  using enum api::shared::RewardSourceType;
  const auto mission = WithObjectives({Completed, Completed});
  const auto ofFrenzy = Uncollected(Coins(1, 1), "o0", PersistentFrenzyMissionsObjective);
  const auto ofObjective = Uncollected(Coins(1, 2), "o1", Objective);
  // The second argument of Uncollected is the id of the source. "x" is no objective of the
  // mission, so that reward has to drop out of the results below.
  const rewards::UncollectedRewardSeq all = {ofFrenzy, Uncollected(Coins(1, 3), "x", Objective), ofObjective};

  EXPECT_EQ(MissionExtensions::FilterByMissions(all, {mission}).ToVector(), (std::vector{ofFrenzy, ofObjective}));
  EXPECT_EQ(MissionExtensions::GetUncollectedRewards(mission->Objectives[1], all).ToVector(), std::vector{ofObjective});
  // Both rewards belong to objectives of this mission, so the source type makes the difference
  // here.
  EXPECT_EQ(LabOverdriveMissionExtensions::FilterByLabOverdriveMission(all, mission).ToVector(), std::vector{ofFrenzy});

  // Agrees with the coins of `ofObjective` in the second argument but not in the first, so the
  // match must go by the second: 2 and 2, although 5 differs from 1.
  const rewards::RewardSeq known = {Coins(5, 2)};
  EXPECT_EQ(MissionExtensions::GetAssociatedUncollectedRewards(known, all)->ToVector(), std::vector{ofObjective});
  // A missing list stays missing and does not become an empty one.
  EXPECT_EQ(MissionExtensions::GetAssociatedUncollectedRewards(known, std::nullopt), std::nullopt);
}

TEST(ActivePremiumMission, IsTheFirstThatIsNotComplete) {
  FakeMissionsModel model;
  model.Daily = {WithObjectives({Completed}, "premium_missions"), WithObjectives({InProgress}, "daily_mission")};
  // The premium mission is completed and the one in progress is a daily mission, so neither
  // qualifies.
  EXPECT_EQ(MissionExtensions::GetActivePremiumMission(model), nullptr);
  model.Daily.push_back(WithObjectives({InProgress}, "premium_missions"));
  EXPECT_EQ(MissionExtensions::GetActivePremiumMission(model), model.Daily.back());
}

std::shared_ptr<Objective> WithWager(api::shared::RelationalOperator comparison, std::int64_t threshold,
                                     std::int64_t threshold2 = 0) {
  auto wager = std::make_shared<api::shared::ThresholdRequirement>();
  wager->Type = api::shared::RequirementType::Wager;
  wager->RelationalOperator = comparison;
  wager->Threshold = threshold;
  wager->Threshold2 = threshold2;
  auto objective = std::make_shared<Objective>();
  // A condition without a wager stands in front, so the helpers have to look past the first one to
  // find the wager.
  objective->Conditions = {std::make_shared<api::shared::Requirement>(), wager};
  return objective;
}

TEST(Bets, QualifyByTheObjectivesCondition) {
  using enum api::shared::RelationalOperator;
  struct Case {
    api::shared::RelationalOperator Comparison;
    bool Below, At, Above;
  };
  // Each row gives the expected answers for bets of 99, 100 and 200 with thresholds of 100 and
  // 200. Between includes both ends, which the bet of 201 further down confirms from outside. In
  // accepts none of the three bets.
  for (const auto& each :
       {Case{GreaterThanOrEqual, false, true, true}, Case{LessThanOrEqual, true, true, false},
        Case{GreaterThan, false, false, true}, Case{LessThan, true, false, false}, Case{Equal, false, true, false},
        Case{NotEqual, true, false, true}, Case{Between, false, true, true}, Case{In, false, false, false}}) {
    const auto objective = WithWager(each.Comparison, 100, 200);
    EXPECT_EQ(EligibilityExtension::DoesQualifyForBet(objective, 99), each.Below);
    EXPECT_EQ(EligibilityExtension::DoesQualifyForBet(objective, 100), each.At);
    EXPECT_EQ(EligibilityExtension::DoesQualifyForBet(objective, 200), each.Above);
  }
  EXPECT_FALSE(EligibilityExtension::DoesQualifyForBet(WithWager(Between, 100, 200), 201));
  // Without conditions even a bet of 1 qualifies.
  EXPECT_TRUE(EligibilityExtension::DoesQualifyForBet(std::make_shared<Objective>(), 1));
  // A strict comparison yields no minimum bet, whereas ">=" with 50,000 gave 50,000 in the record
  // test above.
  EXPECT_EQ(MissionExtensions::GetMinBet(WithWager(GreaterThan, 100)), 0);

  EXPECT_TRUE(EligibilityExtension::MeetsRequirement(jackpots::JackpotRequirementAdapter{"tier", ">=", 3}, 3));
  // An operator that is not known, here with its signs swapped, means that the requirement is not
  // met, even for equal values.
  EXPECT_FALSE(EligibilityExtension::MeetsRequirement(jackpots::JackpotRequirementAdapter{"tier", "=>", 3}, 3));
}

class Notice : public widgets::ILocalizable {
 public:
  void Translate(std::string key, std::vector<FormatArgument> arguments) override {
    // Records the key with the first argument, so that a test can compare both in one string. The
    // call to at throws if a text comes without arguments.
    Shown = key + " " + arguments.at(0).Value().ToString();
  }
  void ClearCachedArgs() override {}
  std::string Shown;
};

TEST(Bets, AreAskedForInWords) {
  Notice notice;
  MissionsUtils::SetBetElegilityLevels(WithWager(api::shared::RelationalOperator::GreaterThan, 0), notice);
  // A threshold of 0 asks for nothing, so no text is set at all.
  EXPECT_EQ(notice.Shown, "");
  MissionsUtils::SetBetElegilityLevels(WithWager(api::shared::RelationalOperator::GreaterThan, 15500), notice);
  // The threshold reaches the text with a separator for the thousands.
  EXPECT_EQ(notice.Shown, "TOPBAR_WIDGET:NOTIFICATION_BET_IS_NOT_GREATER_THEN_NEEDED 15,500");
}

}  // namespace
}  // namespace qs::missions
