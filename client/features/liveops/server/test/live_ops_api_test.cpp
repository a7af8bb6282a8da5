/*
 * Checks the text of the requests that the live ops API sends, the signatures on plays and saves,
 * and the reading of an event's custom parameters. The fixture puts a scripted client in place of
 * the network and a fixed clock in place of the time, so timestamps and digests come out the same
 * on each run. A test calls _api, the client keeps the request, and Sent() turns it into one
 * string to compare. A reply that matters is put into Answer before the call.
 */
#include "client/features/liveops/server/live_ops_api.h"

#include <gtest/gtest.h>

#include <functional>
#include <memory>
#include <string>

#include "api/event_server/records.h"
#include "api/test/scripted_client.h"
#include "base/clock.h"
#include "client/features/liveops/server/event_params.h"
#include "engine/testing/test_clock.h"

namespace qs::liveops {
namespace {

class LiveOpsApiTest : public testing::Test {
 protected:
  LiveOpsApiTest() {
    // The members are built before this body runs, so _clock already exists here.
    Clock::Use(_clock);
    // The last three digits are not zeros, so a timestamp cut to whole seconds would fail the
    // comparison.
    _clock->Set(DateTime::FromUnixMilliseconds(1'767'225'600'123));
  }
  // The clock is set for the whole program, so without this a later test could still read this
  // fixture's time.
  ~LiveOpsApiTest() override { Clock::Use(nullptr); }

  // The request, a line a part: "POST http://host/path /path", "token=t", "form token=t", the body.
  std::string Sent() const {
    // Needs a call that has already sent its request, and sees the latest one.
    const api::HttpRequest& request = *_client->Sent;
    const std::string url = api::UrlHelper::ConvertToUrlWithQueryParameters(request.Url, request.QueryParameters());
    std::string text = request.Method + " " + url + " " + request.RelativeUrl;
    for (const auto& each : request.FormParameters().value_or(api::NameValues())) {
      text += "\n" + each.Name + "=" + each.Value;
    }
    return request.Body.empty() ? text : text + "\n" + request.Body;
  }

  const std::shared_ptr<TestClock> _clock = std::make_shared<TestClock>();
  const std::shared_ptr<api::ScriptedClient> _client = std::make_shared<api::ScriptedClient>();
  const std::shared_ptr<ILiveOpsApi> _api =
      MakeLiveOpsApi({.Host = "http://host//", .Token = "t", .GameAccountId = "1001", .EventId = 8}, _client);
};

TEST_F(LiveOpsApiTest, BuildsItsRequests) {
  const std::string log = "POST http://host/client_events/log?token=t&game_account_id=1001 /client_events/log\nevents=";
  // Each call is brought to Task<>, whatever the method returns, so that one table holds them all.
  // Trade carries event 7 from its argument, while the others that name an event carry 8 from the
  // session. The reward ids 3 and 0 become two parameters of the same name, and an empty list
  // still sends the request.
  const struct {
    std::function<Task<>(ILiveOpsApi&)> Call;
    std::string Request;
  } cases[] = {
      {[](auto& api) -> Task<> { co_await api.GetInstance(); },
       "GET http://host/events/instance?token=t&game_account_id=1001&event_id=8 /events/instance"},
      {[](auto& api) -> Task<> { co_await api.ResetEvent(); },
       "POST http://host/events/replay?token=t&game_account_id=1001&event_id=8 /events/replay"},
      {[](auto& api) -> Task<> { co_await api.CollectItemGenerator(); },
       "POST http://host/events/item_generator/collect?token=t&game_account_id=1001&event_id=8 "
       "/events/item_generator/collect"},
      {[](auto& api) -> Task<> { co_await api.CollectReward({3, 0}); },
       "POST http://host/rewards/collect?token=t&game_account_id=1001&uncollected_reward_id%5B%5D=3"
       "&uncollected_reward_id%5B%5D=0 /rewards/collect"},
      {[](auto& api) -> Task<> { co_await api.CollectReward({}); },
       "POST http://host/rewards/collect?token=t&game_account_id=1001 /rewards/collect"},
      {[](auto& api) -> Task<> { co_await api.ResetActivity(5); },
       "POST http://host/activities/reset /activities/reset\ntoken=t\ngame_account_id=1001\nevent_id=8\nactivity_id=5"},
      {[](auto& api) -> Task<> { co_await api.Trade(7, 12, -3); },
       "POST http://host/collectibles/trade /collectibles/trade\ntoken=t\ngame_account_id=1001\nevent_id=7\n"
       "collectible_id=12\nquantity=-3"},
      {[](auto& api) { return api.Sell({{.Id = 4, .Quantity = 2}, {.Id = 5}}); },
       "POST http://host/collectibles/sell /collectibles/sell\ntoken=t\ngame_account_id=1001\nevent_id=8\n"
       R"(collectibles=[{"id":4,"quantity":2},{"id":5,"quantity":null}])"},
      {[](auto& api) { return api.SendActionTypeLog("liveops_event_opened"); },
       log + R"({"action_type":"liveops_event_opened","liveops_event_id":8,"timestamp":1767225600123})"},
      {[](auto& api) { return api.SendActionTypeWithItemId("milestone_reached", "wheel", 6); },
       log + R"({"action_type":"milestone_reached","liveops_event_id":8,"timestamp":1767225600123,)"
             R"("item_type":"wheel","item_id":6})"},
      {[](auto& api) { return api.SendActionTypeLogWithArgumentChange("increase", "a \"b\"", "6", "feed", 2, 9); },
       log + R"({"action_type":"increase","liveops_event_id":8,"timestamp":1767225600123,"item_type":"a \"b\"",)"
             R"("item_id":"6", "argument_type":"feed","argument_change":2,"argument_new_value":9})"},
  };
  for (const auto& each : cases) {
    const Task<> call = each.Call(*_api);
    // Nothing here waits, so the call must have ended by the time it returns its task.
    EXPECT_TRUE(call.IsDone() && !call.IsFailed()) << each.Request;
    EXPECT_EQ(Sent(), each.Request);
  }
}

TEST_F(LiveOpsApiTest, EscapesWhatAnAddressCannotHold) {
  // Sent raw, the characters &, = and # would split or cut the query. No EventId is given, so its
  // default 0 is sent.
  const auto api = MakeLiveOpsApi({.Host = "http://host", .Token = "a&b=c", .GameAccountId = "1#2"}, _client);
  api->GetInstance().Ignore();
  EXPECT_EQ(Sent(),
            "GET http://host/events/instance?token=a%26b%3Dc&game_account_id=1%232&event_id=0 /events/instance");
}

// The digests are those of `openssl dgst -md5 -hmac sandbox-mole` for the signed text. It names the event that is open,
// whatever the argument.
TEST_F(LiveOpsApiTest, SignsPlaysAndSavedData) {
  _client->Answer = R"([{"attempts_left": 4}])";
  // The split into a list of two results and a list of one must survive in the body. The data is
  // JSON itself but travels as a string, so its quotes are escaped.
  const auto played = _api->Play(7, 3, {{{"a", "1"}, {"b", ""}}, {{"c", "3"}}}, R"({"x":"ü"})", "sandbox-mole");
  EXPECT_EQ(played.Result().at(0)->AttemptsLeft, 4);
  EXPECT_EQ(Sent(),
            "POST http://host/minigames/play /minigames/play\n"
            R"({"data":"{\"x\":\"ü\"}","event_id":7,"game_account_id":"1001","token":"t","minigame_id":3,)"
            R"("results":[[{"type":"a","value":"1"},{"type":"b","value":""}],[{"type":"c","value":"3"}]],)"
            R"("signature":"e91454ec3aa805a317b557d8324bd8df","timestamp":1767225600123})");

  _client->Answer = "{}";
  _api->SaveData(7, 5, "null", "sandbox-mole").Ignore();
  EXPECT_EQ(Sent(),
            "POST http://host/save_data /save_data\n"
            R"({"data":"null","event_id":7,"game_account_id":"1001","token":"t","collection_id":5,)"
            R"("signature":"82533fca4cfbf99d2880ac6a150f8b6f","timestamp":1767225600123})");
}

TEST_F(LiveOpsApiTest, ReadsTheParametersOfAnEvent) {
  // A number may come as text with spaces around it: " -3 " reads as -3. The text "1.5" and a
  // missing speed both read as 0, and a missing tag reads as an empty string.
  const struct {
    JsonObject Params;
    const char* Tag;
    std::int64_t Speed;
  } cases[] = {
      {{{"appCatalogTag", "moles"}, {"speed", " -3 "}}, "moles", -3},
      {{{"speed", 12}}, "", 12},
      {{{"speed", "1.5"}}, "", 0},
      {{}, "", 0},
  };
  for (const auto& each : cases) {
    const auto event = api::FromJson<api::event_server::Event>(JsonObject{{"custom_params", each.Params}});
    EXPECT_EQ(AppCatalogTagOf(*event), each.Tag);
    EXPECT_EQ(SpeedOf(*event), each.Speed) << Json(each.Params);
  }
}

}  // namespace
}  // namespace qs::liveops
