/*
 * Runs the same websocket scenarios against two servers, then tests the Beast sockets on their
 * own. The fixture's handlers append a short word to Log for each event, so comparing one string
 * checks both the events and their order. Events are raised while the factory is polled, so tests
 * run frames until the log or the server's client list shows what they need. The tests without the
 * fixture use BeastSocketFactory directly.
 */
#include "engine/net/web_socket.h"

#include <gmock/gmock.h>

#include <thread>

#include "engine/net/beast_socket_factory.h"
#include "engine/net/test/both_servers.h"
#include "engine/testing/device/held_resources.h"
#include "engine/testing/net/scripted_push_server.h"

namespace qs {
namespace {

using ::testing::ElementsAre;
using ::testing::HasSubstr;
using ::testing::IsEmpty;
using ::testing::IsSupersetOf;
using Opening = PushScript::Opening;

class WebSockets : public BothServers {
 protected:
  WebSockets() {
    if (!_server) {
      // The scripted server is also the factory, so _factory owns the object that _script points
      // to.
      const auto server = std::make_shared<ScriptedPushServer>();
      _script = server.get();
      _factory = server;
      _url = "ws://push.test/channel";
    } else {
      _script = _server.get();
      LimitOpening(kPatient);
      _url = _server->SocketUrl("/channel");
    }
  }

  PushScript& Server() { return *_script; }

  // Use the short limit only to test a timeout: on a busy machine a successful connect may take very long.
  static constexpr std::chrono::milliseconds kShort{300}, kPatient{30'000};
  // The limits go into a new factory, so they hold for sockets created afterwards. With the
  // scripted server this must do nothing: replacing _factory would release the object behind
  // _script.
  void LimitOpening(std::chrono::milliseconds limit) {
    if (!_server) return;
    const SocketLimits limits{.Open = limit, .Close = std::chrono::milliseconds(50)};
    _factory = std::make_shared<BeastSocketFactory>(TrustedAuthorities{}, limits);
  }

  std::shared_ptr<IWebSocketConnection> Connect() {
    auto socket = _factory->Create(_url);
    socket->OnOpen += [this] { Log += "open "; };
    // A shared pointer stored in the socket's own event would keep the socket alive for good,
    // hence the raw one. An entry "close? " means that IsAlive was still true during OnClose, and
    // it makes the comparison of the log fail.
    socket->OnClose += [this, raw = socket.get()] { Log += raw->IsAlive() ? "close? " : "close "; };
    socket->OnMessage += [this](const std::string& text) { Log += text + ' '; };
    socket->OnError +=
        [this](const std::exception_ptr& failure) { Log += MessageOf(failure).empty() ? "?" : "error "; };
    socket->Open();
    return socket;
  }

  void Poll() override { _factory->Poll(); }
  // Searches the whole log, so a repeated event needs its neighbour in the text: "close open"
  // finds the second opening, while "open" would match the first.
  bool WaitFor(const std::string& text) {
    return FramesUntil([&] { return Log.find(text) != std::string::npos; });
  }

  std::string Log;

 private:
  std::shared_ptr<IWebSocketConnectionFactory> _factory;
  PushScript* _script = nullptr;
  std::string _url;
};

INSTANTIATE_TEST_SUITE_P(Servers, WebSockets, WebSockets::Kinds(), WebSockets::NameOf);

TEST_P(WebSockets, TellTheirStoryInOrder) {
  using Actor = void (*)(PushScript&, IWebSocketConnection&);
  const struct {
    const char* Name;
    Opening How;
    Actor Act;
    std::string Log;
  } cases[] = {
      {"the server closes", Opening::Accept, [](auto& server, auto&) { server.End(Parting::Close); }, "open close "},
      {"the client closes", Opening::Accept, [](auto&, auto& client) { client.Close(); }, "open close "},
      {"dropped", Opening::Accept, [](auto& server, auto&) { server.End(Parting::Drop); }, "open error close "},
      {"half a frame", Opening::Accept, [](auto& server, auto&) { server.End(Parting::HalfFrame); },
       "open error close "},
      {"garbage", Opening::Accept, [](auto& server, auto&) { server.End(Parting::Garbage); }, "open error close "},
      {"closed while the server is stuck", Opening::Accept,
       [](auto& server, auto& client) {
         // The client has to finish closing without the server's help, and neither "unheard" nor
         // an error may get into the log.
         server.Stall();
         server.Push("unheard");
         client.Close();
       },
       "open close "},
      {"refused", Opening::Refuse, nullptr, "error close "},
      {"no answer to the opening", Opening::Stall, nullptr, "error close "},
      {"given up while opening", Opening::Stall, [](auto&, auto& client) { client.Close(); }, "error close "},
  };
  for (const auto& [name, opening, act, log] : cases) {
    SCOPED_TRACE(name);
    Log.clear();
    Server().SetOpening(opening);
    // The one row that waits for a timeout gets 300 ms. "given up while opening" stalls too but
    // keeps the long limit, so its error comes from Close and not from the clock.
    LimitOpening(opening == Opening::Stall && !act ? kShort : kPatient);
    const auto client = Connect();
    EXPECT_FALSE(client->IsAlive());
    if (opening == Opening::Accept) {
      // The client may be open before the server lists it, and the actions on the server need a
      // listed client.
      ASSERT_TRUE(FramesUntil([&] { return client->IsAlive() && !Server().Clients().empty(); }));
    }
    if (act) act(Server(), *client);
    EXPECT_TRUE(WaitFor("close"));
    EXPECT_EQ(Log, log);
    // The next row may wait for a non-empty client list, so this row's client must be gone first.
    EXPECT_TRUE(FramesUntil([&] { return Server().Clients().empty(); }));
  }
}

TEST_P(WebSockets, CarryTextsBothWaysInOrder) {
  const std::string large(100'000, 'x');
  // The echo is cut to nine bytes: the large text comes back as "re:" and nine x, while "größer"
  // has eight bytes in UTF-8 and stays whole.
  Server().OnText([](PushClient& client, const std::string& text) { client.Push("re:" + text.substr(0, 9)); });
  const auto client = Connect();
  EXPECT_THROW(Spawn(client->Send("too early")), InvalidOperationException);
  ASSERT_TRUE(WaitFor("open"));
  const Task<> first = client->Send("first");
  const Task<> second = client->Send(large);
  const Task<> third = client->Send("größer");
  // Send returns before the text is written, so the three texts are under way together and their
  // order is really tested.
  EXPECT_FALSE(first.IsDone());
  ASSERT_TRUE(WaitFor("re:größer"));
  EXPECT_TRUE(first.IsDone() && second.IsDone() && third.IsDone());
  EXPECT_EQ(Log, "open re:first re:xxxxxxxxx re:größer ");
  EXPECT_THAT(Server().Texts(), ElementsAre("first", large, "größer"));
}

TEST_P(WebSockets, CanBeOpenedAgain) {
  const auto client = Connect();
  // Reopens from inside the event. The logging handler from Connect has to run first, and the
  // exact comparison fits the first closing only, so the second one is final.
  client->OnClose += [&] {
    if (Log == "open close ") client->Open();
  };
  EXPECT_THROW(client->Open(), InvalidOperationException);
  ASSERT_TRUE(WaitFor("open"));
  ASSERT_TRUE(FramesUntil([&] { return !Server().Clients().empty(); }));
  Server().End(Parting::Close);
  ASSERT_TRUE(WaitFor("close open"));
  client->Close();
  ASSERT_TRUE(WaitFor("close open close"));
  EXPECT_EQ(Log, "open close open close ");
}

TEST_P(WebSockets, EndWithoutANoticeWhenDisposed) {
  const auto client = Connect();
  ASSERT_TRUE(FramesUntil([&] { return client->IsAlive() && !Server().Clients().empty(); }));
  // No poll comes between the push and Dispose, so the text can only be pending. The frames run
  // afterwards would bring it into the log if Dispose let it through.
  Server().Push("too late");
  client->Dispose();
  EXPECT_FALSE(client->IsAlive());
  EXPECT_TRUE(FramesUntil([&] { return Server().Clients().empty(); }));
  EXPECT_EQ(Log, "open ");
}

TEST_P(WebSockets, FailTheTextsThatCannotBeSentAnyMore) {
  const auto client = Connect();
  ASSERT_TRUE(FramesUntil([&] { return client->IsAlive() && !Server().Clients().empty(); }));
  Server().End(Parting::Drop);
  // The client was not polled since the drop, so it still counts as open and Send takes the text
  // instead of throwing.
  const Task<> late = client->Send(std::string(8'000'000, 'x'));  // more than the system's send buffer holds
  ASSERT_TRUE(WaitFor("close"));
  EXPECT_TRUE(late.IsFailed());
}

TEST(BeastSocketFactory, TalksOnlyToServersThatProveWhoTheyAre) {
  const TestAuthority known;
  const TestAuthority unknown;
  // Each refused row is wrong in one respect; the expired certificate, for example, comes from the
  // known authority.
  const struct {
    const char* Name;
    TestAuthority::Identity Identity;
    bool IsAccepted;
  } cases[] = {
      {"right", known.Issue(), true},
      {"another host", known.Issue("elsewhere.test"), false},
      {"expired", known.Issue("127.0.0.1", TestAuthority::Validity::Expired), false},
      {"unknown authority", unknown.Issue(), false},
  };
  const auto factory = std::make_shared<BeastSocketFactory>(TrustedAuthorities{known.Certificate()});
  for (const auto& [name, identity, isAccepted] : cases) {
    SCOPED_TRACE(name);
    LoopbackServer server(identity);
    const auto client = factory->Create(server.SocketUrl());
    std::string failure;
    client->OnError += [&](const std::exception_ptr& each) { failure = MessageOf(each); };
    client->Open();
    // The state moves on through Poll. The loop gives up after 20'000 rounds, which take at least
    // 20 seconds.
    for (int frame = 0; frame < 20'000 && client->GetState() == IWebSocketConnection::State::Opening; ++frame) {
      std::this_thread::sleep_for(std::chrono::milliseconds(1));
      factory->Poll();
    }
    EXPECT_EQ(client->IsAlive(), isAccepted) << failure;
    EXPECT_EQ(failure.empty(), isAccepted) << failure;
  }
}

// The limit of 16 MiB is the library's default, and messages are never compressed.
TEST(BeastSocketFactory, RefusesAMessageThatIsTooLarge) {
  LoopbackServer server;
  const auto factory = std::make_shared<BeastSocketFactory>();
  const auto client = factory->Create(server.SocketUrl());
  std::string outcome;
  client->OnMessage += [&](const std::string&) { outcome = "a message"; };
  client->OnError += [&](const std::exception_ptr& failure) { outcome = MessageOf(failure); };
  client->Open();
  while (server.Clients().empty()) std::this_thread::yield();
  // One byte above the limit, as 16 << 20 is 16'777'216.
  server.Push(std::string((16 << 20) + 1, 'x'));
  for (int frame = 0; frame < 60'000 && outcome.empty(); ++frame) {
    std::this_thread::sleep_for(std::chrono::milliseconds(1));
    factory->Poll();
  }
  EXPECT_THAT(outcome, HasSubstr("exceeded the locally configured limit"));
}

TEST(BeastSocketFactory, LeavesNoThreadOrSocketBehind) {
  LoopbackServer server;
  // Taken after the server has started, so that the server's own threads and sockets do not count
  // as added.
  const HeldResources before;
  auto factory = std::make_shared<BeastSocketFactory>();
  const auto client = factory->Create(server.SocketUrl());
  client->Open();
  while (server.Clients().empty()) std::this_thread::yield();
  EXPECT_THAT(before.Added(), IsSupersetOf({HasSubstr("thread"), HasSubstr("socket")}));
  // The client still exists, so the factory itself has to end the threads and sockets, and the
  // Close below has to cope with a factory that is gone.
  factory.reset();
  EXPECT_THAT(before.LeftBehind(), IsEmpty());
  client->Close();
}

TEST(BeastSocketFactory, RefusesOtherAddresses) {
  const auto factory = std::make_shared<BeastSocketFactory>();
  for (const char* address : {"http://127.0.0.1/", "nonsense", ""}) {
    const auto client = factory->Create(address);
    // Create takes these addresses without complaint; Open rejects them and must leave the state
    // at Closed.
    EXPECT_THROW(client->Open(), ArgumentException) << address;
    EXPECT_EQ(client->GetState(), IWebSocketConnection::State::Closed);
  }
}

}  // namespace
}  // namespace qs
