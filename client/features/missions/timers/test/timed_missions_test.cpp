/*
 * Runs the missions model against a scripted backend, to check when it fetches again on its own
 * and which chase it calls current, valid or expired. A test builds the missions as JSON, passes
 * them to Fetch, then moves the clock and looks at the requests sent or at the chase model. Fetch
 * has to come first, because it also clears the requests counted so far.
 */
#include <gmock/gmock.h>

#include "client/boot/testing/client_stage.h"
#include "client/core/app/application_model.h"
#include "client/features/missions/active_objective.h"
#include "client/features/missions/mission.h"
#include "client/features/missions/mission_chase_model.h"
#include "client/features/missions/missions_model.h"
#include "engine/testing/net/scripted_backend.h"
#include "engine/testing/test_clock.h"

namespace qs::missions {
namespace {

constexpr const char* kFetch = "POST /api/missions";

// The whole client in the lobby. All times are in seconds from now.
class TimedMissionsTest : public testing::Test {
 protected:
  TimedMissionsTest() {
    _stage.StartToLobby();
    _stage.Wait(2);
  }

  // The instant is fixed when this is called, so a mission that is built once and sent again later
  // keeps its original end.
  Json At(double seconds) {
    return (_stage.Get<app::IApplicationModel>().ServerTime() + TimeSpan::FromSeconds(seconds)).ToIso();
  }
  static JsonObject Window(Json end) { return {{"enabled", true}, {"duration", 60}, {"end_ts", std::move(end)}}; }

  // Gives the mission and its single objective the same completion time. The status goes to the
  // objective alone, so "completed" means that the objective is done.
  JsonObject SentMission(const char* id, JsonObject completionTime, const char* status = "in_progress") {
    const JsonObject objective{{"instance_id", id},        {"status", status},      {"completion_time", completionTime},
                               {"targets", JsonArray{}},   {"limits", JsonArray{}}, {"rewards", JsonArray{}},
                               {"conditions", JsonArray{}}};
    return {{"instance_id", id},
            {"display_type", "mission_chase"},
            {"start_time", At(-60)},
            {"end_time", At(3600)},
            {"completion_time", completionTime},
            {"game_ids", JsonArray{}},
            {"objectives", JsonArray{objective}},
            {"rewards", JsonArray{}},
            {"objective_count_rewards", JsonArray{}}};
  }

  void Fetch(JsonArray missions) {
    _stage.Backend().Answer(kFetch, {.Body = Json(JsonObject{{"missions", std::move(missions)}}).ToString()});
    const Task<> fetch = _stage.Get<IMissionsModel>().GetMissions();
    _stage.WaitUntil([&] { return fetch.IsDone(); });
    fetch.Result();
    // Drops the request made by this call, so that FetchesAfter counts just those that the client
    // sends by itself.
    _stage.Backend().TakeSent();
  }
  // Adds up over several calls: the count runs from the last Fetch, not from the last call.
  std::size_t FetchesAfter(double seconds) {
    _stage.Clock().Advance(TimeSpan::FromSeconds(seconds));
    _stage.Step(3);
    return _stage.Backend().Sent(kFetch).size();
  }

  app::ClientStage _stage;
};

TEST_F(TimedMissionsTest, FetchesTheMissionsWhenTheEarliestObjectiveRunsOut) {
  JsonObject late = SentMission("late", Window(At(50)));
  JsonObject future = SentMission("future", Window(At(5)));
  future["start_time"] = At(1000);
  JsonObject disabled = Window(At(20));
  // The windows of "future" and "done" close after 5 seconds but cause no fetch, as one hasn't
  // started and the other is completed. So nothing is sent by 19 seconds, and one request by 20.5.
  Fetch({late, SentMission("early", Window(At(20))), future, SentMission("done", Window(At(5)), "completed")});
  EXPECT_EQ(FetchesAfter(19), 0u);
  EXPECT_EQ(FetchesAfter(1.5), 1u);
  // Still the same single request: the objective that ran out isn't fetched for again.
  EXPECT_EQ(FetchesAfter(10), 1u);
  // About 30.5 of the 50 seconds are over, so 20 more take it past its end.
  Fetch({late});
  EXPECT_EQ(FetchesAfter(20), 1u);

  // The wait isn't cut to the 0.3 seconds left: the request comes between 0.8 and 1.1 seconds.
  Fetch({SentMission("ending", Window(At(0.3)))});
  EXPECT_EQ(FetchesAfter(0.8), 0u);
  EXPECT_EQ(FetchesAfter(0.3), 1u);

  disabled["enabled"] = false;
  Fetch({SentMission("disabled", disabled)});
  EXPECT_EQ(FetchesAfter(30), 0u);
}

TEST_F(TimedMissionsTest, TheChaseExpiresWithItsTimeAndEndsWhenItIsComplete) {
  const auto& model = _stage.Get<IMissionChaseModel>();
  const auto state = [&] {
    const auto chase = model.CurrentMissionChase();
    return (chase ? chase->InstanceId : "none") + (model.HasValidMissionChase() ? " valid" : "") +
           (model.HasMissionChaseExpired() ? " expired" : "");
  };
  EXPECT_EQ(state(), "none");
  // A completed chase is passed over, even when it comes first in the answer.
  Fetch({SentMission("done", {}, "completed"), SentMission("waiting", {})});
  EXPECT_EQ(state(), "waiting valid");
  Fetch({SentMission("running", Window(At(10)))});
  EXPECT_EQ(state(), "running valid");
  // Called to move the clock; the count doesn't matter. The expired chase remains the current one.
  FetchesAfter(11);
  EXPECT_EQ(state(), "running expired");
  Fetch({SentMission("over", Window(At(-1)))});
  EXPECT_EQ(state(), "over expired");
  Fetch({SentMission("over", {}, "completed")});
  EXPECT_EQ(state(), "none");

  Fetch({SentMission("former account's", {})});
  // The failing answer ensures that "none" comes from dropping the old chase on the restart, not
  // from a new list.
  _stage.Backend().Answer(kFetch, {.Status = 400});
  _stage.Restart();
  _stage.WaitForLobby();
  EXPECT_EQ(state(), "none");
}

TEST(TimedObjectives, AreNotShownForObjectivesOfSeveralGames) {
  // An objective without games is supported just like one with a single game; the limit lies
  // between one and two.
  ActiveObjective objective;
  EXPECT_TRUE(TimedMissionObjectivesExtensions::IsTimedObjectivesSupported(objective));
  objective.Games.resize(1);
  EXPECT_TRUE(TimedMissionObjectivesExtensions::IsTimedObjectivesSupported(objective));
  objective.Games.resize(2);
  EXPECT_FALSE(TimedMissionObjectivesExtensions::IsTimedObjectivesSupported(objective));
}

}  // namespace
}  // namespace qs::missions
