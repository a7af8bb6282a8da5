/*
 * Sets up the tower's real models on a view stage with fakes for the backend, clock, user, flags,
 * journeys and analytics. The constructor binds the fakes, a derived constructor may add its own,
 * and SetUp then initializes the whole. Tests build the backend's answers with the static helpers
 * and feed them in through Start, LoadTrades and GiveKeys. Time moves when a test sets it, and the
 * tests step the stage where a model has to notice.
 */
#pragma once

#include <gmock/gmock.h>

#include <string>
#include <vector>

#include "api/shared/records.h"
#include "client/core/account/testing/fake_user_service.h"
#include "client/core/analytics/testing/recording_analytics.h"
#include "client/core/app/feature_flags.h"
#include "client/core/app/testing/fake_feature_flags_model.h"
#include "client/core/app/testing/fake_restart_manager.h"
#include "client/core/app/testing/fake_server_time_provider.h"
#include "client/core/errors/testing/recording_error_reporter.h"
#include "client/core/network/data_router.h"
#include "client/core/wiring/testing/composition_slot.h"
#include "client/features/jackpot_tower/impl/jackpot_tower_model.h"
#include "client/features/jackpot_tower/impl/jackpot_tower_trade_model.h"
#include "client/features/jackpot_tower/testing/held_tower_api.h"
#include "client/features/tutorials/testing/fake_journeys_model.h"
#include "client/features/wallet/trade/testing/held_trade_api.h"
#include "client/gui/views/testing/view_stage.h"

namespace qs::jackpot_tower {

// The tower's real models. The test plays the backend, whose clock shows noon on the 2nd of March 2026. The event began
// at midnight and ends a day after that.
class TowerFixture : public testing::Test {
 protected:
  using Strings = std::vector<std::string>;
  // The currency that the usual tower collects. Tests use another name for the keys of a former
  // tower.
  static constexpr const char* kKeys = "jackpot_tower_currency_7";

  TowerFixture() {
    Container& container = _stage.Container();
    container.Bind<network::DataRouterService>().As<network::IDataRouterService>();
    // Overrides the real client, so that no request leaves the test.
    container.Instance(_api).As<api::reward_tower::IRewardTowerApi>().Override();
    container.Instance(_trade).AsAllInterfaces();
    container.Instance(_flags).As<app::IFeatureFlagsModel>();
    container.Instance(_clock).As<app::IServerTimeProvider>();
    container.Instance(_user).As<account::IUserService>();
    container.Instance(_journeys).As<tutorials::IJourneysModel>();
    container.Instance(_analytics).As<analytics::IAnalyticsEventService, analytics::IAnalyticsSender>();
    // Binds the real parts that the tower rests on, by the names of their slots.
    for (const char* each : {"TimeManager", "CurrenciesModel", "JackpotTowerInstaller"}) {
      app::BindSlot(container, each);
    }
    _clock->Clock.Resync(DateTime::ParseIso("2026-03-02T12:00:00Z"));
    // On by default; tests of a disabled feature clear the set.
    _flags->Enabled.insert(std::string(app::FeatureFlags::JackpotTower));
    _user->GameId = "2001";
  }
  // After a derived fixture has bound what its screens need.
  void SetUp() override { Composition::Initialize(_stage.Container()); }

  template <class T>
  T& Get() {
    return _stage.Container().Get<T>();
  }
  JackpotTowerModel& Tower() { return Get<JackpotTowerModel>(); }
  JackpotTowerTradeModel& Trades() { return Get<JackpotTowerTradeModel>(); }

  // The player's run. On floor 0 he has none.
  static Json Run(int floor, int replays = 1, const char* status = "ready", JsonArray rewards = {}) {
    return JsonObject{{"floor", floor},
                      {"replay_count", replays},
                      {"floor_status", status},
                      {"burnable_rewards", std::move(rewards)}};
  }
  // The tower of five floors, with its jackpot at the top. The set's members replace the usual ones.
  static Json TowerWith(Json run, const JsonObject& set = {}) {
    JsonObject event{{"name", "Night Tower"},
                     {"start_timestamp", "2026-03-02T00:00:00Z"},
                     {"end_timestamp", "2026-03-03T00:00:00Z"},
                     {"cost", Diamonds(100)},
                     {"retry_cost", Diamonds(20)}};
    // Comes after the usual members, so that a given one wins. A null replaces as well, which is
    // how a test takes away the event's end.
    for (const auto& [name, value] : set) event[name] = value;
    JsonArray floors;
    for (int i = 1; i <= 5; ++i) {
      // Floors 1 to 4 share a plain asset and the fifth bears the jackpot's name.
      floors.push_back(JsonObject{{"number", i}, {"asset_id", i == 5 ? "mega_jackpot_floor" : "floor"}});
    }
    return JsonObject{
        {"tower_set_info", std::move(event)},
        {"tower_info", JsonObject{{"max_doors", 4}, {"floors", std::move(floors)}, {"collectable_currency", kKeys}}},
        {"user_info", std::move(run)}};
  }
  // Diamonds are a currency with a subtype and an amount, whereas coins below have a type of their
  // own and a value.
  static Json Diamonds(int amount) {
    return JsonObject{{"type", "currency"}, {"subtype", "diamonds"}, {"amount", amount}};
  }
  static Json Coins(int amount) { return JsonObject{{"type", "coins"}, {"value", amount}}; }

  void Start(const Json& tower) {
    // The request has to be out before it can be answered, so the task is kept and the answer
    // follows.
    const Task<> start = Tower().Startup();
    _api->Answer(tower);
    // Holds for a faulty tower too, because the model ends its start with an error status instead
    // of leaving it open.
    EXPECT_TRUE(start.IsDone());
  }

  // A trade that takes this number of keys.
  static std::string KeyTrade(int id, int keys, const std::string& currency, const std::string& rewards = "") {
    // Doubled braces stand for single ones in the result. KeyTrade(2, 3, kKeys) gives a trade with
    // id 2 that costs 3 keys and has no rewards.
    return Format(
        R"({{"id": {0}, "costs": [{{"type": "currency", "subtype": "{2}", "amount": {1}}}], "rewards": [{3}]}})", id,
        keys, currency, rewards);
  }
  // The tower's orb, which can contain 500 coins.
  static std::string OrbTrade(int id, const std::string& currency = kKeys) {
    // An orb costs four keys in every test. The reward goes in as an argument and not as part of
    // the format, so its braces are single.
    return KeyTrade(id, 4, currency,
                    R"({"type": "reward_pack", "value": {"asset_id": "reward_pack_jackpot_tower",)"
                    R"("droprates": [{"reward": {"type": "coins", "value": 500}}]}})");
  }
  // Takes the trades joined by commas, without brackets around them. The refresh has to be waiting
  // before the list can answer it.
  void LoadTrades(const std::string& actions) {
    Spawn(Trades().RefreshTradeActions());
    _trade->AnswerList(actions);
  }
  void GiveKeys(std::int64_t count, const std::string& currency = kKeys) {
    // Publishes a player record as a response from the backend would. The count becomes the new
    // balance and is not added to the old one: after 4 and then 1, the player has a single key.
    Get<network::IDataRouterService>().Publish<api::shared::IPlayer>(api::Read<api::shared::Player>(
        Format(R"({{"currencies": [{{"type": "{0}", "value": {1}}}]}})", currency, count)));
  }

  // Changes the clock alone. A status that depends on the time follows at a later step of the
  // stage.
  void SetTime(const char* time) { _clock->Clock.Resync(DateTime::ParseIso(time)); }
  Strings Reported() {
    Strings reported;
    for (const auto& each : _stage.Errors().Reports) reported.push_back(each.Reported.Description);
    // Emptied so that each call tells what was reported since the last one.
    _stage.Errors().Reports.clear();
    return reported;
  }

  // Declared first and so destroyed last, after the test's own pointers to the fakes.
  views::ViewStage _stage;
  // Shared with the container, so that the test steers the same object that the models use. This
  // holds for the fakes below as well.
  const std::shared_ptr<HeldTowerApi> _api = Make<HeldTowerApi>();
  const std::shared_ptr<wallet::HeldTradeApi> _trade = Make<wallet::HeldTradeApi>();
  const std::shared_ptr<app::FakeFeatureFlagsModel> _flags = Make<app::FakeFeatureFlagsModel>();
  const std::shared_ptr<app::FakeServerTimeProvider> _clock = Make<app::FakeServerTimeProvider>();
  const std::shared_ptr<account::FakeUserService> _user = Make<account::FakeUserService>();
  const std::shared_ptr<tutorials::FakeJourneysModel> _journeys = Make<tutorials::FakeJourneysModel>();
  const std::shared_ptr<analytics::RecordingAnalytics> _analytics = Make<analytics::RecordingAnalytics>();
};

}  // namespace qs::jackpot_tower
