/*
 * Checks the helpers that pick the persistence mission for a game, find its current and completed
 * objectives, and work out rewards, milestones and the progress between them. The tests build
 * missions by hand from a display type and a list of statuses, without a model or backend.
 * Objectives get the ids "o0", "o1" and so on by position, and lookups by id rely on that.
 */
#include "client/features/missions/persistence_extensions.h"

#include <gtest/gtest.h>

#include "client/features/rewards/testing/make_rewards.h"

namespace qs::missions {
namespace {

using namespace rewards::samples;
using enum MissionObjectiveStatusType;
using Statuses = std::vector<MissionObjectiveStatusType>;

// The mission fits every game unless a test changes its assignment.
std::shared_ptr<Mission> Make(std::string displayType, const Statuses& statuses) {
  auto mission = std::make_shared<Mission>();
  mission->DisplayType = std::move(displayType);
  mission->GameAssignment = api::shared::GameAssignmentType::All;
  for (const auto status : statuses) {
    auto objective = std::make_shared<Objective>();
    objective->InstanceId = "o" + std::to_string(mission->Objectives.size());
    objective->Status = status;
    mission->Objectives.push_back(std::move(objective));
  }
  return mission;
}

// The count is a number of objectives starting at one, so a milestone at 3 belongs to the
// objective with index 2.
void AddMilestone(Mission& mission, int count, std::vector<std::shared_ptr<rewards::IReward>> rewards = {Coins()}) {
  auto milestone = std::make_shared<api::missions::ObjectiveCountReward>();
  milestone->Count = count;
  milestone->Rewards = std::move(rewards);
  mission.ObjectiveCountRewards.push_back(std::move(milestone));
}

std::shared_ptr<Mission> Choose(const MissionSeq& missions) {
  return PersistenceExtensions::GetCurrentPersistenceMissionForGame(missions, 205);
}

// The kind comes first: the bar has done 3 of 4 and still loses to the map with 1 of 3, and the
// lab wins with nothing done. Cave against map is 2 of 4 against 1 of 3.
TEST(PersistenceMission, IsChosenByKindThenByProgress) {
  const auto bar = Make("persistent", {Completed, Completed, Completed, NotStarted});
  const auto map = Make("space_map", {Completed, NotStarted, NotStarted});
  const auto cave = Make("cave_map", {Completed, Completed, NotStarted, NotStarted});
  const auto lab = Make("persistent_frenzy_missions", {NotStarted});
  EXPECT_EQ(Choose({}), nullptr);
  EXPECT_EQ(Choose({bar}), bar);
  EXPECT_EQ(Choose({bar, map}), map);
  EXPECT_EQ(Choose({bar, map, cave}), cave);
  EXPECT_EQ(Choose({bar, map, cave, lab}), lab);

  // With equal progress, the most advanced objective decides, then the order.
  const auto farther = Make("cave_map", {Completed, InProgress});
  // 2 of 4 equals 1 of 2, and no open objective has targets to measure, so the first in the list
  // wins.
  EXPECT_EQ(Choose({cave, farther}), cave);
  farther->Objectives[0]->Status = NotStarted;
  // Puts both missions at zero completed objectives. The target set next, 1 of 2, then tips the
  // choice although "farther" comes second.
  cave->Objectives[0]->Status = cave->Objectives[1]->Status = NotStarted;
  farther->Objectives[1]->Targets = {std::make_shared<ObjectiveTarget>(ObjectiveTarget{{}, 1, 2})};
  EXPECT_EQ(Choose({cave, farther}), farther);
}

TEST(PersistenceMission, IsSkippedForOtherGamesAndWhenItsReplaysAreUsedUp) {
  const auto mission = Make("space_map", {NotStarted});
  mission->GameAssignment = api::shared::GameAssignmentType::List;
  mission->GameIds = {310};
  EXPECT_EQ(Choose({mission}), nullptr);
  mission->GameIds = {310, 205};
  EXPECT_EQ(Choose({mission}), mission);

  const auto replays = std::make_shared<api::missions::MissionReplayability>();
  mission->Replayability = replays;
  replays->Enabled = true;
  replays->Current = 4;
  // Without a limit the number of replays does not matter. With one, the mission is skipped once
  // the count is above it: 4 of 4 is still chosen, 4 of 3 is not.
  EXPECT_EQ(Choose({mission}), mission);
  replays->Limit = 4;
  EXPECT_EQ(Choose({mission}), mission);
  replays->Limit = 3;
  EXPECT_EQ(Choose({mission}), nullptr);
}

TEST(PersistenceObjectives, AreFoundByTheirStatus) {
  struct Case {
    Statuses Given;
    // Positions in Given.
    int Current, LastCompleted, BeforeThat;  // -1: none
  };
  // An objective in progress is current even if one that is not started comes before it; when
  // everything is completed, the last one is. BeforeThat is simply the neighbour before the last
  // completed one, whatever its status: for a not started objective followed by a completed one it
  // is index 0.
  for (const auto& [given, current, last, before] :
       {Case{{Completed, NotStarted, InProgress}, 2, 0, -1}, Case{{Completed, Completed}, 1, 1, 0},
        Case{{Completed, Completed, NotStarted}, 2, 1, 0}, Case{{NotStarted, Completed}, 0, 1, 0},
        Case{{}, -1, -1, -1}}) {
    const auto mission = Make("space_map", given);
    const auto at = [&](int index) {
      return index < 0 ? nullptr : mission->Objectives.at(static_cast<std::size_t>(index));
    };
    EXPECT_EQ(PersistenceExtensions::GetCurrentObjectiveFromMission(mission), at(current));
    EXPECT_EQ(PersistenceExtensions::GetLastCompletedObjectiveFromMission(mission), at(last));
    EXPECT_EQ(PersistenceExtensions::GetSecondToLastCompletedObjectiveFromMission(mission), at(before));
  }
  int index = 0;
  const auto mission = Make("space_map", Statuses(5, NotStarted));
  EXPECT_FALSE(PersistenceExtensions::TryGetMissionObjectiveIndex(mission, "x", index));
  // For an unknown id the index is set to the number of objectives, one past the end, so it must
  // not be used without checking the result.
  EXPECT_EQ(index, 5);
  EXPECT_TRUE(PersistenceExtensions::IsFinalObjective(mission, mission->Objectives[4]));
}

TEST(PersistenceRewards, AddTheFirstMilestoneOnly) {
  const auto mission = Make("space_map", {Completed, Completed, InProgress});
  const auto own = Gems(), first = Coins(1);
  mission->Objectives[1]->Rewards = mission->Objectives[2]->Rewards = {own};
  // Both milestones sit at the third objective, "o2", and only the first one's reward is added
  // after the objective's own.
  AddMilestone(*mission, 3, {first});
  AddMilestone(*mission, 3, {Coins(2)});
  EXPECT_EQ(*PersistenceExtensions::GetPersistenceMissionObjectiveRewards(mission, "o2"),
            (rewards::RewardList{own, first}));
  // Without a milestone the result points at the mission's own list instead of a copy.
  EXPECT_EQ(PersistenceExtensions::GetPersistenceMissionObjectiveRewards(mission, "o1").get(),
            &mission->Objectives[1]->Rewards);
  // No rewards and an unknown id both give an empty list, not null, so the result can be read
  // without a check.
  EXPECT_TRUE(PersistenceExtensions::GetPersistenceMissionObjectiveRewards(mission, "o0")->empty());
  EXPECT_TRUE(PersistenceExtensions::GetPersistenceMissionObjectiveRewards(mission, "x")->empty());
}

TEST(MapMilestones, AreReachedStepByStep) {
  struct Case {
    std::size_t Completed;
    float Progress;
    int NextMilestone;  // -1: none
  };
  // The milestones at 3 and 6 belong to indexes 2 and 5, and progress is measured between indexes.
  // With one completed, the current index 1 is halfway from 0 to 2. With three, index 3 is one of
  // three steps from 2 to 5. After the last milestone, progress is 1 and there is no next reward.
  for (const auto& each : {Case{0, 0, 0}, Case{1, 0.5f, 0}, Case{2, 1, 0}, Case{3, 1 / 3.f, 1}, Case{6, 1, -1}}) {
    Statuses statuses(8, NotStarted);
    std::fill_n(statuses.begin(), each.Completed, Completed);
    const auto mission = Make("space_map", statuses);
    const rewards::RewardList rewards[] = {{Coins(3)}, {Coins(6)}};
    AddMilestone(*mission, 3, rewards[0]);
    AddMilestone(*mission, 6, rewards[1]);
    EXPECT_FLOAT_EQ(PersistenceExtensions::GetV4ProgressFromCurrentToNextMilestone(mission), each.Progress);
    const auto next = PersistenceExtensions::GetNextRewardForPersistenceV4(mission);
    ASSERT_EQ(next != nullptr, each.NextMilestone >= 0);
    if (next) EXPECT_EQ(*next, rewards[each.NextMilestone]);
  }
}

TEST(MapMilestones, HaveNoWayBetweenTwoInOnePlace) {
  const auto mission = Make("cave_map", {NotStarted, NotStarted, NotStarted});
  // A milestone at 1 belongs to index 0, where the way to it also starts. The distance is zero,
  // and the result must be 0 instead of a division by it.
  AddMilestone(*mission, 1);
  AddMilestone(*mission, 3);
  EXPECT_EQ(PersistenceExtensions::GetV4ProgressFromCurrentToNextMilestone(mission), 0);
  // A map without milestones counts as having arrived, while a mission of another kind gives 0.
  EXPECT_EQ(PersistenceExtensions::GetV4ProgressFromCurrentToNextMilestone(Make("cave_map", {Completed})), 1);
  EXPECT_EQ(PersistenceExtensions::GetV4ProgressFromCurrentToNextMilestone(Make("persistent", {Completed})), 0);
}

TEST(PersistenceRewards, AreSplitByWhetherTheirMissionStillRuns) {
  using enum api::shared::RewardSourceType;
  // Its objective is completed, but the mission is in the list passed to the filters, and that
  // makes its rewards active.
  const auto mission = Make("space_map", {Completed});
  const auto active = Uncollected(Coins(), "o0", ObjectiveCount);
  const auto inactive = Uncollected(Coins(), "gone", rewards::RewardSourceType::Objective);
  // The third reward comes from a whole mission and turns up in neither result, so the two filters
  // do not add up to the full list.
  const rewards::UncollectedRewardSeq all = {active, inactive,
                                             Uncollected(Coins(), "gone", rewards::RewardSourceType::Mission)};
  EXPECT_EQ(PersistenceExtensions::FilterByActivePersistenceMissions(all, {mission}).ToVector(), std::vector{active});
  EXPECT_EQ(PersistenceExtensions::FilterByInactivePersistenceMissions(all, {mission}).ToVector(),
            std::vector{inactive});
  EXPECT_EQ(PersistenceExtensions::FilterByPersistenceMission(all, mission).ToVector(), std::vector{active});
}

}  // namespace
}  // namespace qs::missions
