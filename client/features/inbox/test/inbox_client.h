/*
 * Starts a whole client against a scripted backend and push server, so that inbox tests run
 * through real requests and messages. The constructor prepares the account, the experiment and the
 * default answers before a test starts the stage. Tests then change the answers, refresh or push,
 * and read the result from the inbox model. The account in _account ties these together, since it
 * names the push channel that the settings answer hands out and that Push addresses.
 */
#pragma once

#include <gmock/gmock.h>

#include <algorithm>
#include <memory>
#include <string>
#include <vector>

#include "client/boot/testing/client_stage.h"
#include "client/core/device/application_context.h"
#include "client/features/inbox/crm_inbox_item.h"
#include "client/features/inbox/crm_inbox_model.h"
#include "engine/testing/net/scripted_backend.h"
#include "engine/testing/net/scripted_push_server.h"

namespace qs::inbox {

// The whole client, with an inbox behind the gateway and a push server for it.
class InboxClient : public testing::Test {
 protected:
  // The settings answer gives the same host with https; the client is expected to connect with
  // wss. Channels compares whole URLs, so both must change together.
  static constexpr const char* kPushServer = "wss://inbox.test";
  static constexpr const char* kSettings = "GET /api/inbox/external/v1/inbox/settings";
  static constexpr const char* kOverview = "GET /api/inbox/external/v1/inbox/overview";
  static constexpr const char* kList = "GET /api/inbox/external/v1/inbox";
  static constexpr const char* kSeen = "PUT /api/inbox/external/v1/inbox/seen";
  static constexpr const char* kRewards = "POST /api/rewards/uncollected";
  static constexpr const char* kClick = "POST /api/inbox/external/v1/inbox/item/*";

  InboxClient() {
    PlayAs("1001");
    _stage.Settings["api_gateway_base_url"] = "https://gateway.test";
    JoinExperiment("on");
    _stage.Backend().Answer("GET /api/auth", {.Body = R"({"jwt": "bearer", "expiry": 2000000000})"});
    // Built anew for each request, because the account can change: after RestartAs("1002") the
    // channel is "inbox-1002", where a fixed answer would still say "inbox-1001".
    _stage.Backend().Answer(kSettings, [this](const SentRequest&) {
      const Json channel = JsonObject{{"url", "https://inbox.test"}, {"channel", "inbox-" + _account}};
      return ScriptedAnswer{.Body = Json(JsonObject{{"websocket", channel}}).ToString()};
    });
    // StartToInbox waits for this very number, so change both or it waits in vain.
    _stage.Backend().Answer(kOverview, {.Body = R"({"unseen_item_count": 7})"});
    _stage.Backend().Answer(kClick, {.Body = "{}"});
    List({});
  }

  void PlayAs(const std::string& account) {
    _account = account;
    _stage.InitData["user"] = JsonObject{{"game_account_id", account}, {"profile_language", "en"}};
  }
  // Replaces the whole list of experiments, so a later call overrides the variant set by the
  // constructor.
  void JoinExperiment(const std::string& variant) {
    _stage.InitData["ab_testing"] = JsonArray{JsonObject{{"experiment_name", "crm_hub"}, {"value", variant}}};
  }
  void StartToInbox() {
    _stage.StartToLobby();
    _stage.WaitUntil([&] { return Inbox().UnseenCrmCount().Value() == 7; });
  }
  void RestartAs(const std::string& account) {
    PlayAs(account);
    _stage.Get<device::IApplicationContext>().SetApiToken("token of " + account);
    _stage.Restart();
    _stage.WaitForLobby();
  }

  ICrmInboxModel& Inbox() { return _stage.Get<ICrmInboxModel>(); }
  std::size_t Count(const char* route) { return _stage.Backend().Sent(route).size(); }

  // Members in more are written last, beside id and data, and replace those of the same name.
  // Item(3) has the offer "offer3"; the target must be valid JSON.
  static Json Item(int id, const std::string& target = R"({"type": "coins"})", const JsonObject& more = {},
                   int priority = 0) {
    const Json method = JsonObject{{"type", "image_popup"}, {"caption", "Hello"}, {"target", Json::Parse(target)}};
    JsonObject item{
        {"id", id},
        {"data",
         JsonObject{{"offer_id", "offer" + std::to_string(id)}, {"priority", priority}, {"delivery_method", method}}}};
    for (const auto& [member, value] : more) item[member] = value;
    return item;
  }
  // Changes only what the backend will answer. A running client learns of it when it asks again,
  // for instance through Refresh.
  void List(JsonArray items) {
    _stage.Backend().Answer(kList, {.Body = Json(JsonObject{{"items", std::move(items)}}).ToString()});
  }
  void Refresh() {
    const auto done = Inbox().RefreshInbox();
    _stage.WaitUntil([&] { return done.IsDone(); });
    done.Result();
  }
  std::vector<int> Listed() {
    std::vector<int> ids;
    for (const auto& each : Inbox().InboxItems().Value()) ids.push_back(each->InboxItemId());
    return ids;
  }
  ICrmInboxModel::Item Find(int id) {
    return Inbox().InboxItems().Value().First([&](const auto& each) { return each->InboxItemId() == id; });
  }

  void Push(const std::string& event, const Json& data) { PushTo("inbox-" + _account, event, data); }
  // Wraps the event twice: the inner object names the event, the outer one the channel. The text
  // goes to every inbox connection whatever its channel, so a test can also send one meant for
  // somebody else. Without a connection the message is lost.
  void PushTo(const std::string& channel, const std::string& event, const Json& data) {
    const Json message = JsonObject{{"event_name", event}, {"data", data}};
    const Json text = JsonObject{{"event", "#publish"}, {"data", JsonObject{{"channel", channel}, {"data", message}}}};
    for (const auto& each : Channels()) each->Push(text.ToString());
    _stage.Step(3);
  }
  std::vector<std::shared_ptr<PushClient>> Channels() {
    auto clients = _stage.PushServer().Clients();
    std::erase_if(clients, [](const auto& each) { return each->Url != kPushServer; });
    return clients;
  }

  app::ClientStage _stage;
  std::string _account;
};

}  // namespace qs::inbox
