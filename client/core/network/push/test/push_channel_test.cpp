/*
 * Checks how a pushed message gets from the socket to the subscribers of the data router, and how
 * the service reports its own state on the way. The fixture puts an analytics recorder, a router
 * and a fake restart notifier into the stage's container and runs one installer on top of them. A
 * test calls Initialize, Connect and Settle, pushes frames through the scripted server and looks
 * at what arrived. The first test needs none of this and drives a bare publisher.
 */
#include "api/init/records.h"
#include "api/payments/records.h"
#include "api/shared/records.h"
#include "client/core/analytics/testing/recording_analytics.h"
#include "client/core/app/testing/fake_restart_manager.h"
#include "client/core/network/missed_responses.h"
#include "client/core/network/push/impl/vantor_websocket_data_publisher.h"
#include "client/core/network/push/impl/vantor_websocket_service.h"
#include "client/core/network/push/impl/web_socket_data_publisher.h"
#include "client/core/network/push/test/push_test.h"
#include "client/core/wiring/composition.h"

namespace qs::network::push {
namespace {

using api::init::WebSocketConfiguration;
using api::shared::EventActionTriggered;
using api::shared::IEventActionTriggered;
using api::shared::ITournamentWin;
using ::testing::ElementsAre;

TEST(PushDataPublisher, GivesEachEventToTheHandlersOfItsType) {
  WebSocketDataPublisher publisher;
  std::string log;
  const Callback<const std::shared_ptr<ITournamentWin>&> onWin = [&](const std::shared_ptr<ITournamentWin>& win) {
    log += "win" + std::to_string(win->Rank) + ' ';
  };
  const Json garbage = JsonObject{{"rank", "no number"}};
  // No type is mapped to the name yet, so the payload is dropped unparsed; parsing it would throw,
  // as the last Publish of this part shows.
  publisher.Publish("win", garbage);
  publisher.MapDataEvent<ITournamentWin>("win");
  publisher.Publish("win", garbage);  // no subscriber, so the payload is not parsed
  // A name keeps its first type: after this second mapping the win handlers still run and the
  // IEventActionTriggered handler does not.
  publisher.MapDataEvent<IEventActionTriggered>("win");
  publisher.Subscribe<IEventActionTriggered>([&](const auto&) { log += "wrong "; });
  publisher.Subscribe<ITournamentWin>(onWin);
  publisher.Subscribe<ITournamentWin>(onWin);
  publisher.Publish("win", JsonObject{{"rank", 3}});
  EXPECT_EQ(log, "win3 ");
  EXPECT_THROW(publisher.Publish("win", garbage), JsonException);

  log.clear();
  // Subscribing anew puts onWin between the two handlers that throw. It must still run, and the
  // exception collects both failures in the handlers' order, with third at index 1.
  publisher.Unsubscribe<ITournamentWin>(onWin);
  publisher.Subscribe<ITournamentWin>([](const auto&) { throw Exception("first"); });
  publisher.Subscribe<ITournamentWin>(onWin);
  publisher.Subscribe<ITournamentWin>([](const auto&) { throw Exception("third"); });
  try {
    publisher.Publish("win", JsonObject{{"rank", 4}});
    FAIL();
  } catch (const PublishingException& failure) {
    EXPECT_EQ(failure.Message(), "Errors occurred while publishing data");
    ASSERT_EQ(failure.Failures.size(), 2);
    EXPECT_EQ(MessageOf(failure.Failures[1]), "third");
  }
  EXPECT_EQ(log, "win4 ");
}

// The main push channel, composed as in the client.
class PushChannel : public PushTest {
 protected:
  PushChannel() {
    _stage.Container().Instance(_analytics).As<analytics::IAnalyticsEventService>();
    _stage.Container().Instance(_dataRouter).As<IDataRouterService>();
    _stage.Container().Instance(_restarts).As<app::IRestartNotifier>();
    _stage.Container().Instance(std::make_shared<IMissedResponses>());
    // Slots are matched by their text name, so renaming the installer would leave this loop
    // without a match and the container without its bindings.
    for (const auto& slot : Composition::BindingOrder().Slots()) {
      if (slot.Name == "VantorWebsocketInstaller") slot.Value(_stage.Container());
    }
  }

  IVantorWebsocketService& Service() { return _stage.Container().Get<IVantorWebsocketService>(); }
  // Calling this again on a live service drops the connection, which two tests below rely on. The
  // http address reaches the server as ws.
  void Initialize() {
    const WebSocketConfiguration configuration{
        .Url = "http://push.test/socket", .Channel = "all", .ClientChannel = "player"};
    Service().Initialize(std::make_shared<const WebSocketConfiguration>(configuration));
  }
  // Empties the record while reading it, so each call reports only what came since the one before.
  // The action websocket_channel_subscribed with the item all becomes channel_subscribed(all),
  // followed by a space.
  std::string TakeEvents() {
    std::string events;
    for (const auto& each : std::exchange(_analytics->Events, {})) {
      EXPECT_EQ(each.ItemType, "websocket_status");
      events += each.ActionType.substr(std::string("websocket_").size());
      events += each.ItemId ? "(" + *each.ItemId + ") " : " ";
    }
    return events;
  }

  const std::shared_ptr<analytics::RecordingAnalytics> _analytics = Make<analytics::RecordingAnalytics>();
  const std::shared_ptr<DataRouterService> _dataRouter = Make<DataRouterService>();
  const std::shared_ptr<app::FakeRestartManager> _restarts = Make<app::FakeRestartManager>();
};

TEST_F(PushChannel, IsDeafFromARestartToTheNextInitData) {
  int wins = 0;
  _dataRouter->Subscribe<ITournamentWin>([&](const auto&) { ++wins; });
  auto& publisher = _stage.Container().Get<IWebSocketDataPublisher>();
  // Publishes straight into the publisher, with no server or connection, and returns the wins
  // since the last call, because exchange sets the counter back to 0.
  const auto push = [&] {
    publisher.Publish("tournament_win", JsonObject{{"rank", 3}});
    return std::exchange(wins, 0);
  };
  EXPECT_EQ(push(), 1);
  _restarts->RestartOccured();
  EXPECT_EQ(push(), 0);
  _dataRouter->Publish<api::init::IInitData>(std::make_shared<const api::init::InitData>());
  EXPECT_EQ(push(), 1);
}

TEST_F(PushChannel, TellsHowItFares) {
  Service().Connected += [this] { Log += "connected "; };
  Service().Disconnected += [this] { Log += "disconnected "; };
  Service().Reconnected += [this] { Log += "reconnected "; };
  EXPECT_FALSE(Service().IsConnected());
  Initialize();
  Service().Connect();
  Settle();
  EXPECT_TRUE(_stage.Container().Get<IMessagingEventService>().IsConnected());
  EXPECT_EQ(Server().Clients()[0]->Url, "ws://push.test/socket");
  // One attempt reports connecting twice, and both configured channels are confirmed before
  // connected is reported.
  EXPECT_EQ(TakeEvents(), "connecting connecting channel_subscribed(all) channel_subscribed(player) connected ");
  Spawn(Service().SubscribeToChannel("jackpots"));
  EXPECT_EQ(TakeEvents(), "");
  Settle();
  EXPECT_EQ(TakeEvents(), "channel_subscribed(jackpots) ");

  Server().End(Parting::Close);
  // The first reconnect comes after 5 seconds, so 6 are enough. Connected is raised again before
  // Reconnected.
  Pass(6);
  EXPECT_EQ(Log, "connected disconnected connected reconnected ");
  TakeEvents();
  Service().Disconnect();
  Settle();
  EXPECT_EQ(TakeEvents(), "stopping disconnected ");
}

TEST_F(PushChannel, KeepsItsExtraChannelsUntilTheNextConfiguration) {
  const auto connect = [this] {
    TakeEvents();
    Service().Connect();
    Settle();
    return TakeEvents();
  };
  const std::string usual = "connecting connecting channel_subscribed(all) channel_subscribed(player) ";
  Initialize();
  // Without a connection the request throws and the channel is not remembered: the connect below
  // subscribes only the usual two.
  EXPECT_THROW(Service().SubscribeToChannel("refused").Ignore(), InvalidOperationException);
  EXPECT_EQ(connect(), usual + "connected ");
  // A configured channel and a repeated one are among these to show that the list holds no
  // duplicates: after the reconnect, player and jackpots are each subscribed once.
  for (const char* each : {"jackpots", "player", "jackpots"}) {
    Spawn(Service().SubscribeToChannel(each));
    Settle();
  }

  Service().Disconnect();
  Settle();
  EXPECT_EQ(connect(), usual + "channel_subscribed(jackpots) connected ");
  Initialize();
  EXPECT_EQ(connect(), usual + "connected ");
}

TEST_F(PushChannel, LeavesNoSecondConnectionAfterASoftRestart) {
  int wins = 0;
  _dataRouter->Subscribe<ITournamentWin>([&](const auto&) { ++wins; });
  Service().Disconnected += [this] { Log += "disconnected "; };
  Service().Reconnected += [this] { Log += "reconnected "; };
  // The second pass runs Initialize on a live connection, which must be gone at once, before a
  // frame has run.
  for (int start = 0; start < 2; ++start) {
    Initialize();
    EXPECT_FALSE(Service().IsConnected());
    Service().Connect();
    Settle();
  }
  EXPECT_EQ(Server().Clients().size(), 1);
  Server().Push(Message("player", R"({"event":"tournament_win"})"));
  Settle();
  EXPECT_EQ(wins, 1);
  EXPECT_EQ(Log, "disconnected ");
}

TEST_F(PushChannel, BringsPaymentsAndKeepsTheirSecrets) {
  std::int64_t balance = 0;
  _dataRouter->Subscribe<api::payments::IPaymentsConsumedData>(
      [&](const std::shared_ptr<api::payments::IPaymentsConsumedData>& data) {
        balance = data->User->Balance.value();
      });
  Initialize();
  Service().Connect();
  Settle();
  Server().Push(Message("player", R"({"event":"payment_received","user":{"api_token":"s3cret","balance":900}})"));
  Settle();
  // Delivery of the balance shows that the message was read before the log is searched.
  EXPECT_EQ(balance, 900);
  for (const std::string& line : LogLines()) EXPECT_THAT(line, testing::Not(testing::HasSubstr("s3cret")));
}

TEST_F(PushChannel, PublishesEventsByTheirType) {
  std::vector<std::string> log;
  _dataRouter->Subscribe<IEventActionTriggered>([&](const std::shared_ptr<IEventActionTriggered>& action) {
    log.push_back(action->EventSubtype + " " + std::to_string(action->Rewards.size()));
  });
  // Events are published under the interface type, so a subscriber to the concrete record hears
  // nothing.
  _dataRouter->Subscribe<EventActionTriggered>([&](const auto&) { log.push_back("another type"); });
  Initialize();
  Service().Connect();
  Settle();
  TakeEvents();
  // An unknown source does not spoil the event: it arrives with spin and its 2 rewards. The event
  // nobody_knows is dropped without an exception report.
  Server().Push(Message("all", R"({"event":"event_action_triggered","event_subtype":"spin","source":"no such source",
      "rewards":[{"type":"coins","value":100},{"type":"gems","value":5}]})"));
  Server().Push(Message("all", R"({"event":"nobody_knows"})"));
  Settle();
  EXPECT_THAT(log, ElementsAre("spin 2"));
  EXPECT_EQ(TakeEvents(), "");

  Server().Push(Message("all", "null"));
  Server().Push(Message("all", R"({"event":"event_action_triggered","rewards":5})"));
  Settle();
  EXPECT_THAT(TakeEvents(), testing::StartsWith("exception(Can't get event name from message data) exception("));
  EXPECT_EQ(log.size(), 1);

  auto& listener = _stage.Container().Get<IWebSocketDataListener>();
  // The listener refuses a second type for a name that is taken, where the publisher itself lets
  // the first mapping stand without complaint.
  EXPECT_THROW(listener.MapDataEvent<ITournamentWin>("event_action_triggered"), ArgumentException);
  listener.Subscribe<ITournamentWin>("late", [&](const auto&) { log.push_back("late"); });
  Server().Push(Message("all", R"({"event":"late"})"));
  Settle();
  EXPECT_EQ(log.back(), "late");
}

}  // namespace
}  // namespace qs::network::push
