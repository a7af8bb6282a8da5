/*
 * Sets up tests of the strikes on a client stage with a scripted backend and a fake player. The
 * static helpers build the JSON of missions, weeks and rewards, and the members at the end hold
 * what the backend currently answers. A test changes those members, calls Start once, and then
 * uses Refresh or Complete to let the model take in new data.
 */
#pragma once

#include <gmock/gmock.h>

#include <string>
#include <utility>
#include <vector>

#include "api/missions/records.h"
#include "api/runtime/reader.h"
#include "client/boot/testing/client_stage.h"
#include "client/core/network/data_router.h"
#include "client/features/notifications/testing/recording_notifications_model.h"
#include "client/features/slots/player/testing/fake_unified_player.h"
#include "client/features/zarnel/strikes/impl/zarnel_strikes_model.h"
#include "client/features/zarnel/strikes/ui/zarnel_strikes_notification_presenters.h"
#include "engine/testing/net/scripted_backend.h"
#include "engine/testing/test_clock.h"

namespace qs::zarnel {

struct StrikesPlayer final : Object, slots::FakeUnifiedPlayer {};

// The whole client in the lobby. The backend's clock shows 15:00 on the 2nd of March 2026. The day has four objectives,
// of which three are needed, and ends at midnight.
class StrikesFixture : public testing::Test {
 protected:
  using Strings = std::vector<std::string>;

  StrikesFixture() {
    // The fake goes only into the model and the objective banner's presenter, so the rest of the
    // client keeps its own player.
    _stage.Container().Instance(_player).As<slots::IUnifiedPlayer>().OnlyInto<ZarnelStrikesModel>();
    _stage.Container()
        .Instance(_player)
        .As<slots::IUnifiedPlayer>()
        .OnlyInto<ZarnelStrikesObjectiveNotificationPresenter>();
    // The handlers read the members at each request, so a change to _days or _status takes effect
    // with the next one.
    _stage.Backend().Answer("POST /api/missions", [this](const SentRequest&) { return Answer({{"missions", _days}}); });
    _stage.Backend().Answer("GET /api/zarnel_strike/status", [this](const SentRequest&) { return Answer(_status); });
    _stage.Backend().Answer("POST /api/rewards/uncollected",
                            [this](const SentRequest&) { return Answer({{"uncollected_rewards", _uncollected}}); });
    _stage.Backend().Answer("POST /api/rewards/collect", [this](const SentRequest&) {
      // Collecting empties the list, so the next request for uncollected rewards finds none, as if
      // the backend had paid them out.
      _uncollected.clear();
      return Answer({{"user", JsonObject()}});
    });
  }

  static ScriptedAnswer Answer(JsonObject body) { return {.Body = Json(std::move(body)).ToString()}; }

  // The id "a" becomes the instance "day_a", and Complete builds the same one, which lets the
  // model match a push to its mission. A done objective stands at 10 of 10, an open one at 5 of
  // 10.
  static Json Objective(const std::string& id, bool isDone = false, const char* type = "total_spins") {
    return JsonObject{{"instance_id", "day_" + id},
                      {"name", id},
                      {"type", type},
                      {"status", isDone ? "completed" : "in_progress"},
                      {"targets", JsonArray{JsonObject{{"value", isDone ? 10 : 5}, {"target_value", 10}}}},
                      {"limits", JsonArray()},
                      {"rewards", JsonArray{Coins(7)}},
                      {"conditions", JsonArray()}};
  }
  // The amount doubles as the reward's id.
  static Json Coins(int amount) { return JsonObject{{"id", amount}, {"type", "coins"}, {"value", amount}}; }
  // The coins inside are one more than the id, so Orb(1) holds 2 and orbs of different ids can be
  // told apart.
  static Json Orb(int id, const char* assetId = "reward_pack_gold") {
    return JsonObject{
        {"id", id},
        {"type", "reward_pack"},
        {"value", JsonObject{{"asset_id", assetId}, {"name", "Orb"}, {"rewards", JsonArray{Coins(id + 1)}}}}};
  }
  static Json Uncollected(int id, const char* source, const std::string& linkedId, Json item) {
    return JsonObject{
        {"uncollected_reward_id", id}, {"source", source}, {"linked_id", linkedId}, {"item", std::move(item)}};
  }
  static Json Day(JsonArray objectives, const std::string& id = "day") {
    return JsonObject{
        {"instance_id", id},
        {"display_type", "zarnel_strike"},
        {"start_time", "2026-03-02T00:00:00Z"},
        {"end_time", "2026-03-03T00:00:00Z"},
        {"completion_time", JsonObject()},
        {"game_ids", JsonArray()},
        {"rewards", JsonArray()},
        {"objective_count_rewards", JsonArray{JsonObject{{"count", 3}, {"rewards", JsonArray{Coins(100), Orb(1)}}}}},
        {"objectives", std::move(objectives)}};
  }
  // Each level is worth as many orbs as its number.
  static Json Week(int level, int levels = 5, const char* start = "2026-02-26T00:00:00Z",
                   const char* end = "2026-03-05T00:00:00Z") {
    JsonArray rewards;
    for (int i = 1; i <= levels; ++i) {
      // The parentheses matter: they choose the constructor that repeats a value, so level 3 gets
      // three copies of Orb(3). Braces would list the two arguments as elements.
      rewards.push_back(JsonObject{{"level", i}, {"rewards", JsonArray(static_cast<std::size_t>(i), Orb(i))}});
    }
    return JsonObject{{"id", 4},
                      {"current_level", level},
                      {"start_time", start},
                      {"end_time", end},
                      {"level_rewards", std::move(rewards)}};
  }

  void Start() {
    // Changes to the first answers have to be made before this call, as the client already sends
    // requests on its way to the lobby.
    _stage.StartToLobby();
    _stage.Wait(2);
  }
  ZarnelStrikesModel& Model() { return _stage.Get<ZarnelStrikesModel>(); }
  void Refresh() {
    Model().RefreshZarnelStrikes();
    // The refresh returns before the answer has been applied, so the stage has to run on for a
    // moment.
    _stage.Wait(1);
  }
  // The backend reports a completed objective, as after a round.
  void Complete(const std::string& id) {
    // Goes through the data router like a push, and leaves _days as it is; a test that wants the
    // next missions request to agree must change that too.
    JsonObject push{{"objectives", JsonArray{Objective(id, true)}}};
    _stage.Get<network::IDataRouterService>().Publish<api::missions::IMissionProgressPush>(
        api::Read<api::missions::MissionProgressPush>(Json(std::move(push)).ToString()));
  }
  std::size_t Requests(const char* route) { return _stage.Backend().Sent(route).size(); }

  JsonArray _days{Day({Objective("a"), Objective("b"), Objective("c"), Objective("d")})};
  // The week stands at level 2 of 5 and runs for seven days around the stage's date.
  JsonObject _status{{"zarnel_strikes", JsonArray{Week(2)}}};
  JsonArray _uncollected;
  const std::shared_ptr<StrikesPlayer> _player = Make<StrikesPlayer>();
  // Declared last, so it is destroyed first: its handlers and its container use the members above.
  app::ClientStage _stage;
};

}  // namespace qs::zarnel
