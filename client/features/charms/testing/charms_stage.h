/*
 * Starts the whole client against a small scripted backend. The constructor installs the answers
 * before the client runs; those for the catalogue and trades read CharmsData, Socket, Summons and
 * Uses at each request. A test therefore changes a field and lets the client ask again. Activating
 * a charm writes Socket, which the next catalogue repeats. The push helpers skip the backend and
 * publish records through the client's data router, as news that arrives without a request.
 */
#pragma once

#include <memory>
#include <string>
#include <utility>
#include <vector>

#include "api/charms/records.h"
#include "api/runtime/reader.h"
#include "api/shared/records.h"
#include "client/core/network/data_router.h"
#include "client/features/charms/models/charm_data.h"
#include "client/features/charms/models/charms_model.h"
#include "client/features/slots/game_screen/testing/game_stage.h"
#include "engine/files/files.h"
#include "engine/graphics/picture.h"
#include "engine/platform.h"
#include "engine/testing/device/fake_platform.h"
#include "engine/testing/packed.h"

namespace qs::charms {

// The whole client with four charms, and a game that charges them all except Frost:
//
//   | id | name  | level        | fragments             | uses   | full charge                    |
//   |----|-------|--------------|-----------------------|--------|--------------------------------|
//   | 1  | Ember | 1 of 2       | 3 of 10               | 2 of 5 | triples the wins for a minute  |
//   | 2  | Frost | 0, not owned | 4 of 5                | 0 of 5 | raises the jackpots            |
//   | 3  | Gale  | 2 of 2       | 12; 5 buy 2 more uses | 1 of 3 | doubles the missions' rewards  |
//   | 4  | Loot  | 1 of 2       | 0 of 10               | 1 of 5 | 500 coins and 2 gems in a pack |
//
// The player has 250 normal and 40 special shards. Summon 31 costs 100 normal ones, summon 32 costs 50 special ones.
// The backend remembers which charm is in the socket. Everything else is as the test sets it:
//
//   CharmsStage stage;
//   stage.StartWithCharms();
//   stage.Await(stage.Charms().SetActiveCharm(1));
//   stage.PushProgress(Charge(75, 150));
class CharmsStage : public slots::GameStage {
 public:
  // The routes have names so that a test can replace an answer or look for its requests.
  static constexpr const char* kCatalogue = "GET /api/charms";
  static constexpr const char* kActivate = "POST /api/charms/socket";
  static constexpr const char* kDeactivate = "DELETE /api/charms/socket";
  static constexpr const char* kUpgrade = "POST /api/charms/upgrade";
  static constexpr const char* kTrades = "GET /api/trade/actions";
  static constexpr const char* kPerform = "POST /api/trade/actions/perform";

  // Derived stages may still override settings, bindings and answers in their own constructors,
  // since the client starts later.
  CharmsStage() {
    Settings["feature_flags"] = JsonArray{JsonObject{{"name", "feature_charms"}, {"value", "enabled"}}};
    Settings["charms_url"] = "on";
    // Edits a copy of the user's members and puts it back, which keeps all but the currencies.
    JsonObject user = InitData["user"].Members();
    // This list replaces the earlier currencies. Gale's 12 fragments are counted here, while
    // Ember's 3 are the current_amount in CharmsData; its target of 10 is the required_amount of
    // level 2, the next one.
    user["currencies"] =
        Json::Parse(R"([{"type": "normal_shards", "value": 250}, {"type": "special_shards", "value": 40},
        {"type": "ember_fragment", "value": 0}, {"type": "gale_fragment", "value": 12}])");
    InitData["user"] = std::move(user);

    // Built anew for each request, so that a refresh sees what the test has changed since.
    Backend().Answer(kCatalogue, [this](const SentRequest&) {
      JsonObject answer{{"charms", CharmsData},
                        {"rarities", Json::Parse(R"([{"name": "Common", "value": "common"}, {"value": "rare"}])")},
                        {"categories", Json::Parse(R"([{"name": "Fire", "value": "fire"}, {"value": "air"}])")}};
      // With an empty socket the member is left out instead of being sent as null.
      if (!Socket.IsNull()) answer["socket"] = Socket;
      return ScriptedAnswer{.Body = Json(std::move(answer)).ToString()};
    });
    Backend().Answer(kActivate, [this](const SentRequest& request) {
      // Replaces the charm that was in the socket. Charging starts at 0 of 150 whichever charm it
      // is, and a test that needs another target sets Socket itself.
      Socket = SocketWith(std::stoi(request.Parameter("charm_id")), Charge(0, 150, "not_started"));
      return ScriptedAnswer{.Body = Json(JsonObject{{"socket", Socket}}).ToString()};
    });
    Backend().Answer(kDeactivate, [this](const SentRequest&) {
      // Back to null, so the next catalogue has no socket.
      Socket = {};
      return ScriptedAnswer{.Body = "{}"};
    });
    // A fixed answer that leaves CharmsData as it is. A test that expects a higher level must
    // change the data too.
    Backend().Answer(kUpgrade, {.Body = R"({"charms": [], "max_level_charms": []})"});
    Backend().Answer(kTrades, [this](const SentRequest& request) { return AnswerTrades(request); });
    // Gives no rewards and takes no shards. A test that follows a summon to its result scripts
    // this route itself.
    Backend().Answer(kPerform, {.Body = R"({"rewards": []})"});
    Backend().Answer("POST /api/user_profiles/profile_language", {.Body = "{}"});

    // Without art. A test that needs some binds bundles of its own.
    const auto png = Picture{1, 1, {0, 0, 0, 0}}.EncodePng();
    // One transparent pixel serves as the texture of a sheet without sprites. The sheet refers to
    // Art.png by name, so both ship in one bundle.
    ShipBundle("charms_main", {{"Art.png", {png.begin(), png.end()}},
                               {"CharmsUICompressed.spritesheet", R"({"texture": "Art.png", "sprites": {}})"}});
    ShipBundle("charms_icons", {{"none.txt", ""}});
  }

  // The two kinds of offers share a route and differ in the requested display type: charms gives
  // Summons, charms_usage gives Uses, and other types get an empty list.
  ScriptedAnswer AnswerTrades(const SentRequest& request) const {
    const std::string type = request.Parameter("display_types[]");
    const Json actions = type == "charms" ? Summons : type == "charms_usage" ? Uses : Json(JsonArray());
    return {.Body = Json(JsonObject{{"actions", actions}}).ToString()};
  }

  // Waits for the catalogue and also for Gale's price per use, which is in the separate trade
  // answer. The order of the conditions matters, as Charm(3) is dereferenced only once charms are
  // there. A test that removes charm 3 or its offer has to start with StartToLobby and a wait of
  // its own.
  void StartWithCharms() {
    StartToLobby();
    WaitUntil([&] { return Charms().HasAnyCharms() && Charm(3)->FragmentsNeededPerUsePurchase() > 0; });
  }
  // Keeps the client running until the task is done and only then reads its result.
  template <class T>
  T Await(Task<T> task) {
    WaitUntil([&] { return task.IsDone(); }, 120);
    return task.Result();
  }

  CharmsModel& Charms() { return Get<CharmsModel>(); }
  std::shared_ptr<CharmData> Charm(int id) { return Charms().GetCharm(id); }

  // Packs pairs of file name and content into one bundle in the Android folder. It has to be
  // written before the client loads that bundle.
  void ShipBundle(const std::string& name, const std::vector<std::pair<std::string, std::string>>& files) {
    qs::Platform::Get<IFiles>().Write(
        Platform().Folders->StreamingAssets + "/AssetBundlesRemote/charms/Android/" + name, Packed(files));
  }

  // How far the socketed charm is charged, as the backend says it. The members are added to the target.
  static Json Charge(std::int64_t value, std::int64_t target, const char* status = "in_progress",
                     const JsonObject& members = {}) {
    // Charge(75, 150) gives value 75 and target_value 150, which is half charged. Extra members
    // are written afterwards, so one with the same name replaces the value set here.
    JsonObject count{{"value", value}, {"target_value", target}};
    for (const auto& [name, member] : members) count[name] = member;
    // The status belongs to the objective, the numbers to its only target.
    return JsonObject{{"mission_instance_id", "charging"},
                      {"objectives", JsonArray{JsonObject{{"status", status}, {"targets", JsonArray{count}}}}}};
  }
  // The same shape serves the catalogue and the answer to an activation, so a test can assign the
  // result to Socket.
  static Json SocketWith(int charmId, Json charge) {
    return JsonObject{{"charm_id", charmId}, {"charging_progress", std::move(charge)}};
  }

  // Takes the player as JSON text and runs it through the API's reader, so that subscribers get a
  // record like those of the network.
  void PushPlayer(const std::string& record) {
    Get<network::IDataRouterService>().Publish<api::shared::IPlayer>(api::Read<api::shared::Player>(record));
  }
  // The push event about the charm in the socket. The members are added to the event.
  void PushProgress(Json charge, const JsonObject& members = {}) {
    // Only subscribers learn of this charge. Socket stays unchanged, and a later refresh brings
    // back the old progress unless the test updates it as well.
    JsonObject push{{"charging_progress", std::move(charge)}};
    for (const auto& [name, member] : members) push[name] = member;
    Get<network::IDataRouterService>().Publish<api::charms::ICharmSocketProgressPush>(
        api::Read<api::charms::CharmSocketProgressPush>(Json(std::move(push)).ToString()));
  }
  // The push event about a round with a running boost.
  void PushBoost(const std::string& push) {
    // Unlike PushProgress, this takes the complete event as JSON text.
    Get<network::IDataRouterService>().Publish<api::charms::ICharmSpinBoostPush>(
        api::Read<api::charms::CharmSpinBoostPush>(push));
  }

  // What the backend has. A test may change it at any time.
  Json CharmsData = Json::Parse(R"([
      {"id": 1, "display_name": "Ember", "category": "fire", "rarity": "common", "asset_id": "ember_fire_common_1",
       "source": {"type": "currency", "data": {"type": "ember_fragment"}},
       "user_status": {"current_level": 1, "current_amount": 3, "usage": {"current_amount": 2, "max_amount": 5}},
       "levels": [{"level": 1, "required_amount": 5, "boost": {"type": "win_multiplier", "value": 3,
                       "description": "Triples your wins/Wins x3", "seconds_to_expire": 60},
                   "charging_source": {"type": "mission", "data": {"objectives": [{"description": "Bet 150 coins",
                       "game_ids": [], "conditions": [{"type": "wager", "relational_operator": ">=",
                           "threshold": 500}]}]}}},
                  {"level": 2, "required_amount": 10, "boost": {"type": "win_multiplier", "value": 4}}]},
      {"id": 2, "display_name": "Frost", "category": "air", "rarity": "rare", "asset_id": "frost_air_rare_1",
       "source": {"type": "currency", "data": {"type": "frost_fragment"}},
       "user_status": {"current_level": 0, "current_amount": 4, "usage": {"current_amount": 0, "max_amount": 5}},
       "levels": [{"level": 1, "required_amount": 5, "boost": {"type": "jackpot_multiplier", "value": 2,
                       "description": "Raises the jackpots/Jackpots x2", "seconds_to_expire": 60},
                   "charging_source": {"type": "mission", "data": {"objectives": [{"game_ids": [9]}]}}}]},
      {"id": 3, "display_name": "Gale", "category": "air", "rarity": "common", "asset_id": "gale_air_common_1",
       "source": {"type": "currency", "data": {"type": "gale_fragment"}},
       "user_status": {"current_level": 2, "current_amount": 0, "usage": {"current_amount": 1, "max_amount": 3}},
       "levels": [{"level": 2, "required_amount": 10, "charging_rewards": [{"type": "allocated_item", "value":
                       {"item_type": "reward_multiplier", "value": 2, "description": "Doubles missions/Missions x2"}}],
                   "charging_source": {"type": "mission", "data": {"objectives": [{"game_ids": [7]}]}}}]},
      {"id": 4, "display_name": "Loot", "category": "fire", "rarity": "rare", "asset_id": "loot_fire_rare_1",
       "source": {"type": "currency", "data": {"type": "loot_fragment"}},
       "user_status": {"current_level": 1, "current_amount": 0, "usage": {"current_amount": 1, "max_amount": 5}},
       "levels": [{"level": 1, "required_amount": 5, "charging_rewards": [{"type": "reward_pack", "value":
                       {"description": "Finds a treasure", "rewards": [{"type": "coins", "value": 500},
                           {"type": "gems", "value": 2}]}}],
                   "charging_source": {"type": "mission", "data": {"objectives": [{"game_ids": []}]}}},
                  {"level": 2, "required_amount": 10}]}])");
  // The charm in the socket with its charge, in the form SocketWith gives; null while the socket
  // is empty.
  Json Socket;
  // The player's 250 normal shards pay for summon 31 twice and leave 50. The 40 special ones fall
  // 10 short of summon 32, so the stage has an offer of each kind.
  Json Summons = Json::Parse(R"([
      {"id": 31, "name": "Summon", "internal_name": "1", "costs": [{"subtype": "normal_shards", "amount": 100}]},
      {"id": 32, "name": "Call", "internal_name": "1", "costs": [{"subtype": "special_shards", "amount": 50}]}])");
  // Gale's 12 fragments pay this price twice and leave 2. Two more uses would take it from 1 to
  // its maximum of 3.
  Json Uses = Json::Parse(R"([{"id": 41, "costs": [{"subtype": "gale_fragment", "amount": 5}]}])");
};

}  // namespace qs::charms
