/*
 * Tests which missions the model lists as active and which one it announces for the open game. The
 * fixture puts fakes for missions, rewards, lab state and server time into a container and records
 * each change as an id. A test typically changes the fakes, calls Update or sets a game, and then
 * compares the ids announced since the last check.
 */
#include "client/features/persistence_missions/impl/persistence_model.h"

#include <gmock/gmock.h>

#include "client/core/app/testing/fake_server_time_provider.h"
#include "client/features/collectables/testing/fake_lab_overdrive_model.h"
#include "client/features/missions/testing/fake_missions_model.h"
#include "client/features/missions/testing/sample_missions.h"
#include "client/features/rewards/testing/make_rewards.h"
#include "client/features/rewards/uncollected/testing/fake_uncollected_rewards_model.h"
#include "engine/testing/stage.h"

namespace qs::persistence_missions {
namespace {

using collectables::LabOverdriveState;
using missions::MakeObjective;
using missions::Mission;
using testing::ElementsAre;
using testing::IsEmpty;
using MissionPtr = std::shared_ptr<Mission>;

constexpr int kGame = 1;  // of all sample missions

class PersistenceModelTest : public testing::Test {
 protected:
  struct Missions final : Object, missions::FakeMissionsModel {};
  struct Rewards final : rewards::FakeUncollectedRewardsModel {};

  PersistenceModelTest() {
    auto& container = _stage.Container();
    // The fakes are registered before the model is created, because creation resolves its
    // dependencies from this container.
    container.Instance(_missions).As<missions::IMissionsModel>();
    container.Instance(_rewards).As<rewards::IUncollectedRewardsModel>();
    container.Instance(_labOverdrive).As<collectables::ILabOverdriveModel>();
    container.Bind<app::FakeServerTimeProvider>().As<app::IServerTimeProvider>();
    _model = container.Create<PersistenceModel>();
    // A null mission is recorded as "none", so a test can tell an announced absence from silence.
    _model->CurrentPersistenceMission().OnChange +=
        [this](const MissionPtr& mission) { _announced.push_back(mission ? mission->InstanceId : "none"); };
  }

  // Adds a mission that runs from an hour ago to an hour from now, with two objectives whose ids
  // are the mission's id plus 1 and 2. Tests shift the times through the returned pointer.
  MissionPtr Add(std::string id, std::string type, int progress = 0) {
    auto mission = missions::MakeMission(id, {MakeObjective(id + "1", progress), MakeObjective(id + "2")}, type);
    mission->StartTime = Now() - TimeSpan::FromHours(1);
    mission->EndTime = Now() + TimeSpan::FromHours(1);
    _missions->All.push_back(mission);
    return mission;
  }
  void Update() { _missions->MissionsUpdatedPreprocess(); }
  DateTime Now() { return _stage.Container().Get<app::IServerTimeProvider>().Time().Now(); }
  std::vector<std::string> Active() {
    std::vector<std::string> ids;
    for (const auto& each : _model->AllActivePersistenceMissions()) ids.push_back(each->InstanceId);
    return ids;
  }
  // Empties the record as it returns it, so each check sees only what came after the previous one.
  std::vector<std::string> Announced() { return std::exchange(_announced, {}); }

  Stage _stage;
  const std::shared_ptr<Missions> _missions = Make<Missions>();
  const std::shared_ptr<Rewards> _rewards = Make<Rewards>();
  const std::shared_ptr<collectables::FakeLabOverdriveModel> _labOverdrive =
      Make<collectables::FakeLabOverdriveModel>();
  std::shared_ptr<PersistenceModel> _model;
  std::vector<std::string> _announced;
};

TEST_F(PersistenceModelTest, ListsTheRunningMissions) {
  // The start is inclusive: a mission that starts this instant runs, while one that starts a tick
  // later does not.
  Add("bar", "persistent")->StartTime = Now();
  Add("early", "persistent")->StartTime = Now() + TimeSpan(1);
  Add("map", "space_map");
  // The end is exclusive: a mission that ends this instant is over.
  Add("over", "space_map")->EndTime = Now();
  Add("cave", "cave_map");
  // Runs at this time but is of another type, so it must not be listed.
  Add("daily", "daily_mission");
  // Its event decides how long it runs.
  Add("lab", "persistent_frenzy_missions")->EndTime = Now() - TimeSpan::FromHours(1);
  // The model lists nothing before its first update.
  EXPECT_THAT(Active(), IsEmpty());
  Update();
  EXPECT_THAT(Active(), ElementsAre("bar", "map", "cave"));

  _labOverdrive->Current = LabOverdriveState::Active;
  // The changed lab state alone has no effect; the list follows at the next update.
  EXPECT_THAT(Active(), ElementsAre("bar", "map", "cave"));
  Update();
  // The lab mission was added last but comes first, and its past end time does not matter.
  EXPECT_THAT(Active(), ElementsAre("lab", "bar", "map", "cave"));
  EXPECT_THAT(Announced(), IsEmpty()) << "no game is open";
}

TEST_F(PersistenceModelTest, AnnouncesTheMissionOfTheOpenGame) {
  Add("bar", "persistent");
  Update();
  _model->SetCurrentGameId(kGame);
  EXPECT_THAT(Announced(), ElementsAre("bar"));

  // Progress swaps the objectives of the same mission. A fetch creates a new mission.
  _missions->All[0]->Objectives[0] = MakeObjective("bar1", 5);
  Update();
  // The mission object is the same, so a swapped objective announces nothing.
  EXPECT_THAT(Announced(), IsEmpty());
  _missions->All.clear();
  Add("bar", "persistent");
  Update();
  // The id is the same but the object is new, which counts as a change.
  EXPECT_THAT(Announced(), ElementsAre("bar"));

  Add("map", "space_map");
  Update();
  // Both missions run in this game, and the map is preferred to the older one.
  EXPECT_THAT(Announced(), ElementsAre("map"));
  _missions->All.clear();
  Update();
  Update();
  // Absence is announced at each update, even if there was no mission before.
  EXPECT_THAT(Announced(), ElementsAre("none", "none"));
}

TEST_F(PersistenceModelTest, APaidMissionDoesNotHideTheNextOne) {
  const auto first = Add("first", "persistent", 10);
  // Only "first1" with progress 10 remains, so the mission counts as completed.
  first->Objectives.pop_back();
  // The reward carries the id of that objective, which ties it to the mission.
  _rewards->SetUncollectedRewards(
      {rewards::samples::Uncollected(rewards::samples::Coins(), "first1", rewards::RewardSourceType::Objective)});
  Add("second", "persistent");
  _model->SetCurrentGameId(kGame);
  EXPECT_THAT(Announced(), ElementsAre("first")) << "its reward waits";

  _rewards->SetUncollectedRewards({});
  Update();
  EXPECT_THAT(Announced(), IsEmpty()) << "the player still sees that it is completed";
  // Only leaving the game and resetting it lets the model move on to the second mission when the
  // game is opened again.
  _model->SetCurrentGameClosed();
  _model->ResetCurrentPersistenceGame();
  _model->SetCurrentGameId(kGame);
  EXPECT_THAT(Announced(), ElementsAre("second"));
}

TEST_F(PersistenceModelTest, RemembersTheGameUntilTheLobbyOpens) {
  const auto first = Add("first", "persistent");
  const auto other = Add("other", "persistent");
  other->GameIds = {2};
  // No update is needed here: setting the game reads the missions itself.
  _model->SetCurrentGameId(kGame);
  _model->SetCurrentGameClosed();
  EXPECT_EQ(_model->CurrentPersistenceMission().Value(), nullptr);
  EXPECT_THAT(Announced(), ElementsAre("first")) << "closing a game is silent";

  _model->SetCurrentGameId(2);
  // The record was emptied above, so "first" is announced anew: the closed game is still
  // remembered and its mission comes back before that of game 2.
  EXPECT_THAT(Announced(), ElementsAre("first", "other"));

  _model->ResetCurrentPersistenceGame();
  _missions->All.clear();
  Update();
  EXPECT_THAT(Announced(), IsEmpty());
  // After the reset no game is known, so the update neither announces anything nor replaces the
  // last mission, though it is gone from the list.
  EXPECT_EQ(_model->CurrentPersistenceMission().Value(), other);
}

TEST_F(PersistenceModelTest, ForgetsTheMissionsOnASoftRestart) {
  Add("bar", "persistent");
  _model->SetCurrentGameId(kGame);
  // Discards the announcement made by opening the game, so the last check covers the reset alone.
  Announced();
  _model->Reset();
  EXPECT_THAT(Active(), IsEmpty());
  EXPECT_EQ(_model->CurrentPersistenceMission().Value(), nullptr);
  EXPECT_THAT(Announced(), IsEmpty());
}

}  // namespace
}  // namespace qs::persistence_missions
