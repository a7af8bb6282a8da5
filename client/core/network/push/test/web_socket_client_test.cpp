/*
 * Follows a push client through connecting, subscribing, losing its connection, coming back and
 * ending. A test sets how the server opens and answers, brings the client into some state, breaks
 * or ends the connection and often compares Log, the order of the client's events, with one
 * expected string. PushClients holds what must be true on each kind of connection, RealPushClients
 * what needs real sockets, and Reconnecting the waits between attempts, measured in game time.
 * Where a stray reconnect could pass unseen, the tests let more time pass and count the server's
 * clients.
 */
#include "client/core/network/push/web_socket_client.h"

#include "api/shared/records.h"
#include "client/core/network/push/impl/web_socket_data_publisher.h"
#include "client/core/network/push/reconnect_delay_time.h"
#include "client/core/network/push/test/push_test.h"
#include "client/core/network/push/web_socket_data_listener.h"
#include "client/core/network/push/web_socket_heart_beat.h"
#include "engine/log/engine_log.h"
#include "engine/net/web_socket.h"
#include "engine/testing/device/fake_device.h"
#include "engine/testing/device/fake_platform.h"
#include "engine/testing/device/recording_log.h"

namespace qs::network::push {

std::vector<std::string> PushTest::LogLines() const {
  return const_cast<Stage&>(_stage).Platform().Log->Texts(LogKind::Log);
}

namespace {

using api::shared::IWinEventNotification;
using ::testing::ElementsAre;
using ::testing::HasSubstr;
using ::testing::IsEmpty;
using Opening = PushScript::Opening;

// Each test runs in memory, over real sockets and over TLS.
class PushClients : public PushTest, public testing::WithParamInterface<const char*> {
 protected:
  PushClients() {
    // The comparison needs a std::string, since two const char pointers would be compared by
    // address. Scripted matches neither line and keeps the server in memory.
    if (GetParam() == std::string("Real")) UseRealSockets();
    if (GetParam() == std::string("Encrypted")) UseRealSockets(_authority.Issue());
  }
  // Expects exactly one connection, and that no second one is opened later.
  void ExpectConnectedOnce() {
    EXPECT_TRUE(Until([&] { return Client().IsConnected() && HasOneClient(); }));
    Settle();
    // More than each of the first three reconnect delays of 5, 10 and 20 seconds, so a stray
    // attempt waiting in one of them would have opened its connection by now.
    Pass(21);
    Settle();
    EXPECT_TRUE(Client().IsConnected());
    EXPECT_EQ(Server().Clients().size(), 1);
  }
};

INSTANTIATE_TEST_SUITE_P(Servers, PushClients, testing::Values("Scripted", "Real", "Encrypted"),
                         [](const auto& info) { return std::string(info.param); });

TEST_P(PushClients, SubscribeAndBringMessages) {
  std::vector<std::string> names;
  Client().DataProvider().Subscribe<IWinEventNotification>(
      "big_win", [&](const std::shared_ptr<IWinEventNotification>& win) { names.push_back(win->WinInfo->Name); });
  Client().Initialise(Url(), {{"news", "player/7"}});
  const Task<> first = Client().Connect();
  // A second Connect joins the attempt under way: both tasks finish, yet the server sees one
  // handshake.
  const Task<> second = Client().Connect();
  ASSERT_TRUE(Until([&] { return first.IsDone(); }));
  EXPECT_TRUE(second.IsDone() && !first.IsFailed());
  EXPECT_EQ(Log, "connecting connecting +news +player/7 connected ");
  EXPECT_EQ(Client().ClientId(), "s1");
  EXPECT_THAT(Server().Texts(), ElementsAre(R"({"cid":1,"event":"#handshake"})",
                                            R"({"cid":2,"event":"#subscribe","data":{"channel":"news"}})",
                                            R"({"cid":3,"event":"#subscribe","data":{"channel":"player/7"}})"));

  Server().Push("#1");
  Server().Push(Message("news", R"({"event":"big_win","win_info":{"name":"Ada"}})"));
  Server().Push(Message("other", R"({"event":"big_win","win_info":{"name":"nobody"}})"));
  Server().Push(Message("news", R"({"event":"unknown"})"));
  Server().Push(R"({"event":"#kickOut","rid":4})");
  ASSERT_TRUE(Until([&] { return CountLogged("[Warning]: Unrecognized event type: #kickOut. Skipping processing."); }));
  EXPECT_THAT(names, ElementsAre("Ada"));
  EXPECT_TRUE(CountLogged("[Warning]: Received message for unsubscribed channel: other"));
  EXPECT_TRUE(Until([&] { return Server().Texts().back() == "#2"; }));
  EXPECT_THAT(Failures, IsEmpty());
}

TEST_P(PushClients, HearWhatComesRightBehindTheSubscription) {
  int wins = 0;
  Client().DataProvider().Subscribe<IWinEventNotification>("big_win", [&](const auto&) { ++wins; });
  Connect({});
  // Replaces the fixture's answers. Confirmation and first message leave back to back, so the
  // client has to count the channel as subscribed before it reads on, or the win would be dropped.
  Server().OnText([](PushClient& client, const std::string& text) {
    client.Push(R"({"rid":)" + std::string(Json::Parse(text)["cid"].NumberDigits()) + "}");
    client.Push(Message("late", R"({"event":"big_win"})"));
  });
  Spawn(Client().SubscribeToChannel("late"));
  EXPECT_TRUE(Until([&] { return wins == 1; }));
}

TEST_P(PushClients, SurviveNonsense) {
  Connect();
  const char* nonsense[] = {"",
                            " #1",
                            "[]",
                            "{\"rid\":\"x\"}",
                            R"({"event":"#publish"})",
                            R"({"event":"#publish","data":{"channel":"news"}})",
                            R"({"event":"#publish","data":{"channel":"news","data":{"event":5}}})"};
  for (const char* each : nonsense) Server().Push(each);
  // Each of the seven messages is reported once. The space in front keeps the second from being a
  // ping, and the last has an event that is no string.
  EXPECT_TRUE(Until([&] { return Failures.size() == std::size(nonsense); }));
  EXPECT_EQ(Failures.back(), "Can't get event name from message data");
  Server().Push(R"({"rid":99,"data":{}})");  // a response to no request
  ExpectConnectedOnce();
  EXPECT_EQ(Failures.size(), std::size(nonsense));
}

TEST_P(PushClients, ForgetRequestsThatTakeTooLong) {
  Connect();
  Answering = Answers::None;
  // The request gets cid 3, after the handshake and news. It times out between 9.9 and 10.1
  // seconds.
  const Task<> late = UntilHeard([&] { return Client().SubscribeToChannel("slow"); });
  Pass(9.9f);
  EXPECT_FALSE(late.IsDone());
  Pass(0.2f);
  EXPECT_EQ(MessageOf(late.Failure()), "Request SubscribeChannelControlRequest exceeded the timeout of 10 seconds.");
  late.Ignore();
  Answering = Answers::All;
  // This answer comes too late for request 3 and must change nothing: +slow appears once in Log,
  // from the second request.
  Server().Push(R"({"rid":3})");
  const Task<> again = Client().SubscribeToChannel("slow");
  EXPECT_TRUE(Until([&] { return again.IsDone(); }));
  EXPECT_EQ(Log, "connecting connecting +news connected +slow ");
  ExpectConnectedOnce();
}

TEST_P(PushClients, ComeBackHoweverTheConnectionWasLost) {
  Connect({"news"});
  for (const Parting how : {Parting::Close, Parting::Drop, Parting::HalfFrame, Parting::Garbage}) {
    SCOPED_TRACE(static_cast<int>(how));
    Log.clear();
    Answering = Answers::None;
    // Waits until the server has the request, so it is surely open when the connection ends. It is
    // cancelled, yet the client remembers extra and subscribes it after coming back.
    const Task<> pending = UntilHeard([&] { return Client().SubscribeToChannel("extra"); });
    Answering = Answers::All;
    Server().End(how);
    ASSERT_TRUE(Until([&] { return !Client().IsConnected(); }));
    EXPECT_TRUE(pending.IsCancelled());
    EXPECT_TRUE(Until([&] { return Server().Clients().empty(); }));
    // The first wait is 5 seconds: nothing at 4.9, a connection at 5.1. It is 5 again in each
    // round, so a successful connection starts the delays afresh.
    Pass(4.9f);
    Settle();
    EXPECT_THAT(Server().Clients(), IsEmpty());
    Pass(0.2f);
    ExpectConnectedOnce();
    EXPECT_EQ(Log, "disconnected connecting connecting +news +extra connected ");
    const Task<> left = Client().UnsubscribeFromChannel("extra");
    EXPECT_TRUE(Until([&] { return left.IsDone(); }));
  }
}

TEST_P(PushClients, LeaveAServerThatFallsSilent) {
  PingTimeout = 20'000;
  Connect();
  for (int ping = 0; ping < 3; ++ping) {  // pings keep the connection open
    Pass(39);
    Server().Push("#1");
    // The wait for the log line makes sure that the ping has arrived before more game time passes;
    // time running ahead of it could count as silence.
    EXPECT_TRUE(Until([&] { return CountLogged("[Debug]: Get message: #1") > ping; }));
  }
  EXPECT_TRUE(Client().IsConnected());
  // Takes effect with the next handshake; the open connection was told 20 seconds and keeps to
  // that.
  PingTimeout = 3'600'000;
  Server().Stall();
  Log.clear();
  Pass(39);
  EXPECT_TRUE(Client().IsConnected());
  EXPECT_TRUE(PassUntil([&] { return !Client().IsConnected(); }));
  EXPECT_TRUE(PassUntil([&] { return Client().IsConnected(); }));
  ExpectConnectedOnce();
  EXPECT_EQ(Log, "disconnected connecting connecting +news connected ");
}

TEST_P(PushClients, LogTheirAddressWithoutItsSecrets) {
  std::string url = Url() + "?token=s3cret";
  // The secret now stands twice before the host and once in the query. The logged form has to
  // equal Url(), which has neither part.
  url.insert(url.find("//") + 2, "s3cret:s3cret@");
  PingTimeout = 20'000;
  Server().SetOpening(Opening::Refuse);
  Client().Initialise(url);
  Client().Connect().Ignore();
  ASSERT_TRUE(Until([&] { return Log.find("disconnected") != std::string::npos; }));
  Server().SetOpening(Opening::Accept);
  ASSERT_TRUE(PassUntil([&] { return Client().IsConnected(); }));
  Pass(59);
  ASSERT_TRUE(PassUntil([&] { return !Client().IsConnected(); })) << "the heartbeat closes it";
  ASSERT_TRUE(PassUntil([&] { return Client().IsConnected(); }));
  const Task<> closed = Client().Disconnect();
  ASSERT_TRUE(Until([&] { return closed.IsDone(); }));

  EXPECT_GE(CountLogged("[Info]: Connection established with websocket server: " + Url()), 2);
  EXPECT_GE(CountLogged("[Info]: Closing socket at " + Url()), 2);
  EXPECT_THAT(LogLines(), testing::Each(testing::Not(HasSubstr("s3cret"))));
  EXPECT_THAT(Failures, testing::Each(testing::Not(HasSubstr("s3cret"))));
}

TEST_P(PushClients, ComeBackAfterAnyFailedAttempt) {
  const struct {
    const char* Name;
    Opening How;
    Answers Answering;
    std::string Failure;
  } cases[] = {
      {"refused", Opening::Refuse, Answers::All, ""},
      {"no handshake", Opening::Accept, Answers::None,
       "Request WebsocketControlRequest exceeded the timeout of 10 seconds."},
      {"a refused handshake", Opening::Accept, Answers::Errors, "not you"},
      {"an empty handshake", Opening::Accept, Answers::NoData, "The server's handshake holds no data."},
  };
  for (const auto& [name, opening, answering, failure] : cases) {
    SCOPED_TRACE(name);
    Server().SetOpening(opening);
    Answering = answering;
    Client().Initialise(Url(), {{"news"}});
    const auto connect = [&] { return Client().Connect(); };
    // With an accepted opening the handshake request is awaited first, so that the 10 second limit
    // is already running when the time is moved. A refused opening never brings a request to wait
    // for.
    const Task<> connected = opening == Opening::Accept ? UntilHeard(connect) : connect();
    if (answering == Answers::None) Pass(10.1f);
    ASSERT_TRUE(Until([&] { return connected.IsDone(); }));
    EXPECT_THAT(MessageOf(connected.Failure()), HasSubstr(failure));
    connected.Ignore();

    // Connecting keeps failing, and no second reconnect loop starts.
    Settle();
    Pass(5.1f);
    Settle();
    EXPECT_LE(Server().Clients().size(), 1);
    Server().SetOpening(Opening::Accept);
    Answering = Answers::All;
    EXPECT_TRUE(PassUntil([&] { return Client().IsConnected(); }));
    ExpectConnectedOnce();
    Spawn(Client().Disconnect());
    // The cases share one client and server, so the next may begin only when the old connection is
    // gone on both sides.
    ASSERT_TRUE(Until([&] { return !Client().IsConnected() && Server().Clients().empty(); }));
  }
}

TEST_P(PushClients, StayAwayOnceDisconnected) {
  const struct {
    const char* Name;
    Opening How;
    Answers Answering;
    bool IsConnected;
    bool IsRetrying;
  } cases[] = {
      {"connected", Opening::Accept, Answers::All, true, false},
      {"opening", Opening::Stall, Answers::All, false, false},
      {"in the handshake", Opening::Accept, Answers::None, false, false},
      {"between two attempts", Opening::Refuse, Answers::All, false, true},
  };
  for (const auto& [name, opening, answering, isConnected, isRetrying] : cases) {
    for (const bool connectsAgain : {false, true}) {
      SCOPED_TRACE(name);
      Server().SetOpening(opening);
      Answering = answering;
      Client().Initialise(Url(), {{"news"}});
      const Task<> connected = Client().Connect();
      connected.Ignore();
      // In the other two states Connect stays pending, because the server never completes the
      // opening or the handshake; Settle alone brings the client there.
      if (isConnected || isRetrying) {
        ASSERT_TRUE(Until([&] { return connected.IsDone(); }));
      }
      Settle();
      // From here the server would accept, so an attempt that Disconnect failed to stop would show
      // up as a client.
      Server().SetOpening(Opening::Accept);
      Answering = Answers::All;

      const Task<> disconnected = Client().Disconnect();
      EXPECT_TRUE(connected.IsDone());
      if (connectsAgain) {
        // Connects without waiting for the disconnect to finish; the end of the old connection
        // must not take the new one with it.
        const Task<> again = Client().Connect();
        ASSERT_TRUE(Until([&] { return again.IsDone(); }));
        EXPECT_FALSE(again.IsFailed());
        ExpectConnectedOnce();
        Spawn(Client().Disconnect());
      }
      EXPECT_TRUE(Until([&] { return disconnected.IsDone() && Server().Clients().empty(); }));
      Settle();
      Pass(21);
      Settle();
      EXPECT_FALSE(Client().IsConnected());
      EXPECT_THAT(Server().Clients(), IsEmpty());
    }
  }
}

TEST_P(PushClients, FollowANewAddressAndNewChannels) {
  Connect({"a", "b"});
  Log.clear();
  Client().Initialise(Url(), {{"b", "c"}});
  Spawn(Client().Connect());
  // The address is the same, so the connection stays and only the difference from a, b to b, c is
  // sent; b is left alone.
  ASSERT_TRUE(Until([&] { return Log == "-a +c "; }));
  EXPECT_THAT(Server().Texts(), testing::Contains(R"({"cid":4,"event":"#unsubscribe","data":"a"})"));
  const auto before = Server().Texts().size();
  Spawn(Client().Connect());
  EXPECT_TRUE(CountLogged("[Warning]: WebSocket is already connected"));
  Settle();
  EXPECT_EQ(Server().Texts().size(), before);

  Log.clear();
  Client().Initialise(Url("/elsewhere"), {{"b"}});
  Spawn(Client().Connect());
  // The leading space matters: connected is also the end of disconnected, which is logged before
  // it.
  ASSERT_TRUE(Until([&] { return Log.find(" connected") != std::string::npos; }));
  EXPECT_EQ(Log, "connecting disconnecting disconnected connecting +b connected ");
  EXPECT_EQ(CountLogged("[Info]: Closing socket at " + Url()), 1);
  ExpectConnectedOnce();
  EXPECT_THAT(Server().Clients()[0]->Url, testing::EndsWith("/elsewhere"));
}

TEST_P(PushClients, EndWithoutAWordWhenDisposedOrDropped) {
  Connect();
  Log.clear();
  const Task<> pending = [&] {
    Answering = Answers::None;
    return Client().SubscribeToChannel("extra");
  }();
  Client().Dispose();
  Client().Dispose();
  EXPECT_TRUE(pending.IsCancelled());
  EXPECT_TRUE(Until([&] { return Server().Clients().empty(); }));

  Answering = Answers::All;
  _client.reset();
  Connect();
  // The second client is dropped without Dispose, and letting go of the last reference must close
  // its connection too.
  _client.reset();
  EXPECT_TRUE(Until([&] { return Server().Clients().empty(); }));
  Pass(100);
  Settle();
  EXPECT_THAT(Server().Clients(), IsEmpty());
}

class RealPushClients : public PushTest {};

TEST_F(RealPushClients, GiveUpAServerThatNeverAnswersTheOpening) {
  // The limit is in real time; Until moves no game time, so the client's own 10 second limit
  // cannot be what ends the attempt.
  UseRealSockets({}, std::chrono::milliseconds(500));
  Server().SetOpening(Opening::Stall);
  Client().Initialise(Url());
  const Task<> connected = Client().Connect();
  ASSERT_TRUE(Until([&] { return connected.IsDone(); }));
  EXPECT_EQ(MessageOf(connected.Failure()), "The server did not answer in time.");
  connected.Ignore();
}

TEST_F(RealPushClients, TellNothingToAServerThatCannotProveWhoItIs) {
  // Issued by a new authority, not by _authority, which alone the client trusts. The failure has
  // to come before the handshake request: the server gets no text, though attempts go on.
  UseRealSockets(TestAuthority().Issue());
  Client().Initialise(Url(), {{"news"}});
  const Task<> connected = Client().Connect();
  ASSERT_TRUE(Until([&] { return connected.IsDone(); }));
  EXPECT_THROW(connected.Result(), WebSocketException);
  EXPECT_EQ(Failures.size(), 1u);
  EXPECT_TRUE(PassUntil([&] { return Failures.size() > 1; })) << "it goes on trying";
  EXPECT_THAT(Server().Texts(), IsEmpty());
}

class Reconnecting : public PushTest {
 protected:
  Reconnecting() { Server().SetOpening(Opening::Refuse); }

  // The game time between the attempts, in seconds.
  std::vector<int> Attempts(float seconds) {
    std::vector<int> times;
    int attempts = 0;
    double last = _stage.Engine().Time().SinceStart;
    Client().StartConnecting += [&] {
      // StartConnecting is raised twice for each attempt, so the second is skipped. Adding 0.5
      // before the cast below rounds a wait of 4.98 seconds to 5.
      if (++attempts % 2 == 0) return;
      const double now = _stage.Engine().Time().SinceStart;
      times.push_back(static_cast<int>(now - last + 0.5));
      last = now;
    };
    Client().Initialise(Url());
    Client().Connect().Ignore();
    Pass(seconds);
    return times;
  }
};

// The waits double from 5 to 80 seconds and stay there. The eight attempts add up to 315 seconds,
// and the next would come at 395.
TEST_F(Reconnecting, WaitsLongerEachTime) { EXPECT_THAT(Attempts(320), ElementsAre(0, 5, 10, 20, 40, 80, 80, 80)); }

TEST_F(Reconnecting, EndsAfterSoManyAttempts) {
  Client().SetMaxReconnectAttempts(3);
  // The first attempt does not count towards the 3; a fourth wait would have ended at 75 seconds,
  // well within the 320.
  EXPECT_THAT(Attempts(320), ElementsAre(0, 5, 10, 20));
}

TEST_F(Reconnecting, WaitsForTheNetwork) {
  FakeDevice& device = *_stage.Platform().Device;
  device.Network = NetworkReachability::NotReachable;
  Client().Initialise(Url());
  Client().Connect().Ignore();
  // The server is ready from here on, so only the missing network holds the client back; once it
  // returns, 0.1 seconds are enough.
  Server().SetOpening(Opening::Accept);
  Pass(60);
  EXPECT_FALSE(Client().IsConnected());
  EXPECT_EQ(CountLogged("[Warning]: No internet. Delaying reconnect."), 1);
  device.Network = NetworkReachability::CarrierNetwork;
  Pass(0.1f);
  EXPECT_TRUE(Client().IsConnected());

  device.Network = NetworkReachability::NotReachable;
  Server().End(Parting::Drop);
  Pass(10);
  // Disconnect has to end the wait for the network as well; otherwise its return would bring the
  // client back.
  Spawn(Client().Disconnect());
  device.Network = NetworkReachability::CarrierNetwork;
  Pass(100);
  EXPECT_FALSE(Client().IsConnected());
}

TEST_F(Reconnecting, IsNotStoppedByListenersThatThrow) {
  Server().SetOpening(Opening::Accept);
  Connect();
  Client().Disconnected += [] { throw Exception("careless"); };
  _stage.ExpectError("careless");
  Server().End(Parting::Drop);
  Pass(6);
  EXPECT_TRUE(Client().IsConnected());
}

TEST(ReconnectDelayTime, NeedsAStep) {
  EXPECT_THROW(ExponentialReconnectDelayTime(0, 5).GetDelay(1), ArgumentException);
  EXPECT_EQ(FixedReconnectDelayTime(TimeSpan::FromSeconds(3)).GetDelay(9), TimeSpan::FromSeconds(3));
}

TEST_F(PushTest, ClientsRefuseWhatCannotBe) {
  EXPECT_THROW(Client().Initialise(""), ArgumentException);
  EXPECT_THROW(Client().Connect().Ignore(), ArgumentException);
  EXPECT_THROW(Client().SubscribeToChannel("news").Ignore(), InvalidOperationException);
  // Only the scheme changes, https to wss; the http in the query must stay as it is.
  Client().Initialise("https://push.test/a?http");
  Spawn(Client().Connect());
  Settle();
  EXPECT_EQ(Server().Clients()[0]->Url, "wss://push.test/a?http");
}

TEST_F(PushTest, LeavesTheWatchToAHeartbeatOfTheOwners) {
  struct HeartBeat final : IWebSocketHeartBeat {
    // Takes no notice of the time span and never closes anything, so silence cannot end the
    // connection here.
    void Start(const std::shared_ptr<IWebSocketConnection>& connection, TimeSpan) override { Watched = connection; }
    void Stop() override { Watched.reset(); }
    std::shared_ptr<IWebSocketConnection> Watched;
  };
  const auto heartBeat = std::make_shared<HeartBeat>();
  // Set directly, so Client() finds it and neither creates its own nor attaches the handlers that
  // fill Log and Failures.
  _client = _stage.Container().Create<WebSocketClientFactory>()->Create(std::make_shared<WebSocketDataPublisher>(),
                                                                        nullptr, heartBeat);
  PingTimeout = 20'000;
  Connect();
  // Holds the connection on its own, because Stop clears Watched when the close gets through.
  const auto watched = heartBeat->Watched;
  ASSERT_TRUE(watched);
  Pass(120);  // the default heartbeat would close the connection after this silence
  EXPECT_TRUE(Client().IsConnected());
  EXPECT_EQ(CountLogged("[Info]: Connection closed"), 0);
  watched->Close();
  EXPECT_TRUE(Until([&] { return !heartBeat->Watched; }));
}

}  // namespace
}  // namespace qs::network::push
