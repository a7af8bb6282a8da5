/*
 * Runs the whole client against scripted HTTP answers and a scripted push server, so that jackpot
 * tests can drive it from outside. The constructor prepares the init data and the answers for the
 * catalogue and the values; a test that needs another catalogue replaces that answer before it
 * calls StartToLobby. From then on values and wins reach the model through polls or through Push,
 * and the small helpers read them back from the model.
 */
#pragma once

#include <gmock/gmock.h>

#include "api/games/records.h"
#include "api/init/records.h"
#include "api/runtime/reader.h"
#include "client/boot/testing/client_stage.h"
#include "client/features/jackpots/jackpot_game.h"
#include "client/features/jackpots/jackpot_tier.h"
#include "client/features/jackpots/jackpots_model.h"
#include "client/features/slots/game_model.h"
#include "engine/testing/device/fake_platform.h"
#include "engine/testing/device/recording_log.h"
#include "engine/testing/net/scripted_backend.h"
#include "engine/testing/net/scripted_push_server.h"

namespace qs::jackpots {

inline constexpr const char* kCatalogueRoute = "GET /api/jackpots";
inline constexpr const char* kValuesRoute = "GET /api/jackpots/updates";
inline constexpr const char* kCollectRoute = "POST /api/jackpots/collect";

// The whole client, for player 1001. Game 10 uses the version-1 template 1; games 20 and 21 use the version-2 template
// 2. The values are polled every 10 seconds.
class JackpotsStage : public app::ClientStage {
 public:
  static constexpr const char* kCatalogue = R"({
    "settings": {"update_interval": 10, "initial_amount_percents": 50},
    "websockets": {"channels": {"user": "mine", "client": "ours"}},
    "jackpots_templates": [{"id": 1, "jackpot_template_type": "wap", "scalable": true, "jackpot_tiers": [
        {"tier_position": 0, "tier_name": "Grand"}, {"tier_position": 5, "tier_name": "Odd"}]}],
    "templates": [{"id": 2, "brackets": [{"jackpot_tiers": [{}]}], "games": [{"game_id": 20}, {"game_id": 21}]}]})";

  JackpotsStage() {
    InitData["user"] = JsonObject{{"platform_account_id", "1001"}, {"profile_language", "en"}};
    // A version-1 template lists no games in the catalogue, so the game's own init data ties game
    // 10 to template 1. Template 2 names its games itself.
    AddGame(Json::Parse(R"({"provider_data": {"game_id": 10}, "jackpot_templates": [{"id": 1}]})"));
    JsonArray tiles;  // game 21 has none
    // kCatalogue gives games 1 to 4 and 99 no jackpot. TopTierJackpotModelTest uses their tiles
    // with a catalogue of its own.
    for (const int id : {1, 2, 3, 4, 10, 20, 99}) {
      tiles.push_back(JsonObject{{"config_type", "game"},
                                 {"game_id", id},
                                 {"internal_name", "game"},
                                 {"coin_denominations", Json::Parse("[[1]]")}});
    }
    InitData["game_categories"] = JsonArray{JsonObject{{"name", "default"}, {"game_configurations", tiles}}};
    Backend().Answer(kCatalogueRoute, {.Body = kCatalogue});
    // V1Values and V2Values return bare members without outer braces, so they can be joined into
    // one object here or handed to Push.
    Backend().Answer(kValuesRoute, {.Body = '{' + V1Values(1000) + ',' + V2Values(2000) + '}'});
  }

  // Also records the lines below errors, which the client drops unless its debug console is on.
  void StartToLobby() {
    Start();
    // Lowered before the wait, so that lines logged on the way to the lobby are recorded too.
    Platform().Log->SetMinimum(LogKind::Log);
    WaitForLobby();
  }

  // The members that give the first tier of game 10, or of game 20, this value.
  static std::string V1Values(int value) {
    return R"("jackpots": [{"template_id": 1, "instances": [{"value": )" + std::to_string(value) + "}]}]";
  }
  static std::string V2Values(int value) {
    return R"("jackpot_values": [{"template_id": 2, "brackets": [{"instances": [{"value": )" + std::to_string(value) +
           "}]}]}]";
  }

  IJackpotsModel& Jackpots() { return Get<IJackpotsModel>(); }
  // The game must have a jackpot with at least one tier: the result of TryGetGame is dereferenced
  // directly, and at(0) throws on an empty list.
  std::shared_ptr<IJackpotTier> TierOf(int gameId) { return Jackpots().TryGetGame(gameId)->GetTiers().at(0); }
  std::int64_t ValueOf(int gameId) { return TierOf(gameId)->CurrentValue(); }
  std::vector<int> WinIds() {
    std::vector<int> ids;
    for (const auto& each : Jackpots().UncollectedWins()) ids.push_back(each->Id);
    return ids;
  }

  // Publishes an event on a channel, by default the user channel of kCatalogue. The members are
  // raw JSON that follows a comma, so they must not be empty or have outer braces. The steps
  // afterwards give the client time to handle the message before the test looks at the result.
  void Push(const std::string& event, const std::string& members, const std::string& channel = "mine") {
    PushServer().Push(R"({"event": "#publish", "data": {"channel": ")" + channel + R"(", "data": {"event": ")" + event +
                      "\"," + members + "}}}");
    Step(3);
  }
  template <class T>
  T Await(Task<T> task) {
    // Keeps the client running until the task ends. Result then rethrows the task's exception, so
    // a test can put the whole call in EXPECT_THROW.
    WaitUntil([&] { return task.IsDone(); });
    return task.Result();
  }
  // The number of log lines of this kind that contain the words.
  long Logged(LogKind kind, const std::string& words) {
    return std::ranges::count_if(Platform().Log->Texts(kind),
                                 [&](const std::string& each) { return each.find(words) != std::string::npos; });
  }
};

}  // namespace qs::jackpots
