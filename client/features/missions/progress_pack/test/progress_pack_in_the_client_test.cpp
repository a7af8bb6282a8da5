/*
 * Runs the whole client against a scripted backend and follows one completed objective from the
 * server's data to the coins it pays. The flag, the player's tokens and the backend's answers are
 * prepared before the client starts. The test then waits for the pack, checks what the model makes
 * of it, claims, and checks the reward. The ids tie the data together: token 4 belongs to the
 * objective and token 9 is the payment, and the trade action costs both.
 */
#include <gmock/gmock.h>

#include "api/shared/records.h"
#include "client/boot/testing/client_stage.h"
#include "client/features/missions/progress_pack/mission_progress_pack_model.h"
#include "engine/testing/net/scripted_backend.h"
#include "engine/testing/test_clock.h"

namespace qs::missions {
namespace {

// The id is sent as a string here and as a number in Cost, so the client has to match the two
// forms.
Json Token(int id, const char* name) {
  return JsonObject{
      {"allocated_item_id", std::to_string(id)}, {"item_type", "token"}, {"internal_name", name}, {"active", true}};
}

Json Cost(int id, const char* name) {
  return JsonObject{{"type", "allocated_item"},
                    {"amount", 1},
                    {"value", JsonObject{{"allocated_item_id", id}, {"internal_name", name}}}};
}

TEST(ProgressPackInTheClient, TradesTheTokenOfACompletedObjective) {
  app::ClientStage stage;
  const Json objective = JsonObject{
      {"instance_id", "o"},
      {"status", "completed"},
      {"targets", JsonArray{JsonObject{{"value", 5}, {"target_value", 5}}}},
      {"limits", JsonArray{}},
      {"conditions", JsonArray{}},
      {"rewards", JsonArray{JsonObject{{"type", "allocated_item"}, {"value", Token(4, "mission_pack_objective")}}}}};
  // The pack's dates come from the stage's clock, which puts the present an hour after its start
  // and a day before its end.
  const DateTime now = stage.Clock().UtcNow();
  const Json pack = JsonObject{{"instance_id", "pack"},
                               {"display_type", "mission_pack"},
                               {"start_time", (now - TimeSpan::FromHours(1)).ToIso()},
                               {"end_time", (now + TimeSpan::FromHours(24)).ToIso()},
                               {"completion_time", JsonObject{}},
                               {"game_ids", JsonArray{}},
                               {"objectives", JsonArray{objective}},
                               {"rewards", JsonArray{}},
                               {"objective_count_rewards", JsonArray{}}};
  const Json coins = JsonObject{{"type", "coins"}, {"value", 700}};
  const Json action =
      JsonObject{{"id", 12},
                 {"display_type", "mission_pack"},
                 {"costs", JsonArray{Cost(4, "mission_pack_objective"), Cost(9, "mission_pack_payment")}},
                 {"rewards", JsonArray{coins}}};
  stage.Settings["feature_flags"] = JsonArray{JsonObject{{"name", "mission_pack"}, {"value", "enabled"}}};
  stage.InitData["allocated_items"] = JsonArray{Token(4, "mission_pack_objective"), Token(9, "mission_pack_payment")};
  const auto answer = [&](const char* request, JsonObject body) {
    stage.Backend().Answer(request, {.Body = Json(std::move(body)).ToString()});
  };
  answer("POST /api/missions", {{"missions", JsonArray{pack}}});
  answer("GET /api/trade/actions", {{"actions", JsonArray{action}}});
  answer("POST /api/trade/actions/perform", {{"rewards", JsonArray{JsonObject{{"id", 31}, {"item", coins}}}}});
  // By this answer the player holds no tokens any more.
  answer("POST /api/game_updates", {{"allocated_items", JsonArray{}}});
  stage.StartToLobby();

  auto& model = stage.Get<IMissionProgressPackModel>();
  // The pack depends on several answers, so it may not be valid yet when the lobby is reached.
  stage.WaitUntil([&] { return model.HasValidProgressPack(); });
  // Holding token 9 is what marks the pack as paid.
  EXPECT_TRUE(model.HasPaidForProgressPack());
  EXPECT_TRUE(model.IsLastRemainingObjectiveRewardToCollect(4));
  EXPECT_FALSE(model.HasReminderTime()) << "the backend has sent none";

  const auto claim = model.ClaimAllCompletedObjectiveRewards({});
  stage.WaitUntil([&] { return claim.IsDone(); });
  // Stops the test on a wrong size, because front() on an empty list is undefined.
  ASSERT_EQ(claim.Result().size(), 1u);
  EXPECT_EQ(claim.Result().front()->Item->Type, rewards::RewardType::Coins);
  EXPECT_TRUE(model.IsProgressPackCompleted());
}

}  // namespace
}  // namespace qs::missions
