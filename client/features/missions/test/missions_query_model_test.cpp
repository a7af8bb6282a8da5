/*
 * Checks the queries that sort daily missions by game, status and kind of assignment. The query
 * model reads from a fake missions model, which the tests fill directly, so a mission added after
 * its creation is found by the next query.
 */
#include "client/features/missions/impl/missions_query_model.h"

#include <gmock/gmock.h>

#include "client/features/missions/mission.h"
#include "client/features/missions/testing/fake_missions_model.h"

namespace qs::missions {
namespace {

using api::shared::GameAssignmentType;
using testing::ElementsAre;
using testing::IsEmpty;
using enum MissionObjectiveStatusType;

class MissionsQueryModelTest : public testing::Test {
 protected:
  MissionsQueryModelTest() {
    // The fake has to be bound before Create, which takes the missions model from the container.
    _container->Instance(_missions).As<IMissionsModel>();
    _query = _container->Create<MissionsQueryModel>();
  }

  std::shared_ptr<Mission> AddDaily(std::vector<int> gameIds, std::vector<MissionObjectiveStatusType> statuses,
                                    GameAssignmentType assignment = GameAssignmentType::List) {
    const auto mission = std::make_shared<Mission>(Mission{.GameAssignment = assignment, .GameIds = gameIds});
    for (const auto each : statuses) mission->Objectives.push_back(Make<Objective>(Objective{.Status = each}));
    return _missions->Daily.emplace_back(mission);
  }

  const std::shared_ptr<Container> _container = Make<Container>();
  const std::shared_ptr<FakeMissionsModel> _missions = Make<FakeMissionsModel>();
  std::shared_ptr<IMissionsQueryModel> _query;
};

TEST_F(MissionsQueryModelTest, SeparatesSlotMissionsFromWildOnes) {
  EXPECT_THAT(_query->GetWildObjectives(), IsEmpty());
  // Lists game 9 and still is no slot mission: with the assignment All, the list of games does not
  // count.
  const auto wild = AddDaily({9}, {NotStarted}, GameAssignmentType::All);
  const auto first = AddDaily({7, 9}, {Completed, InProgress});
  const auto second = AddDaily({9}, {Completed});

  EXPECT_THAT(_query->GetSlotMissionsForGame(9), ElementsAre(first, second));
  // Two missions fit game 9, but the objectives come from the first alone.
  EXPECT_EQ(_query->GetSlotObjectivesForGame(9), first->Objectives);
  EXPECT_THAT(_query->GetSlotObjectivesForGame(3), IsEmpty());
  EXPECT_THAT(_query->GetWildMissions(), ElementsAre(wild));
  EXPECT_EQ(_query->GetWildObjectives(), wild->Objectives);
  // A mission counts as completed when no objective is left open, so "first" is missing here while
  // its completed objective appears below.
  EXPECT_THAT(_query->GetCompletedMissions(), ElementsAre(second));
  EXPECT_THAT(_query->GetCompletedObjectives(), ElementsAre(first->Objectives[0], second->Objectives[0]));
  EXPECT_EQ(_query->GetAllObjectives().size(), 4u);
}

TEST_F(MissionsQueryModelTest, TakesTheNewObjectiveFromTheFirstMissionThatIsNotInProgress) {
  const auto busy = AddDaily({}, {InProgress, NotStarted});
  const auto paused = AddDaily({}, {Completed, NotStarted, NotStarted});
  const auto done = AddDaily({}, {Completed});
  // "busy" has an objective in progress and is passed over, though it also has a new one. "paused"
  // gives its first objective that is not started, at index 1.
  EXPECT_EQ(_query->GetNewObjectiveForMissionSet({busy, paused, done}), paused->Objectives[1]);
  // "done" is now the first mission that is not in progress. It has nothing new, and the search
  // does not go on to "paused".
  EXPECT_EQ(_query->GetNewObjectiveForMissionSet({busy, done, paused}), nullptr);
  EXPECT_EQ(_query->GetNewObjectiveForMissionSet({busy}), nullptr);
}

}  // namespace
}  // namespace qs::missions
