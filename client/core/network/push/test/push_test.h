/*
 * Gives the push tests a client, a server that answers it and a clock moved by hand. Listen
 * installs the answers, which Answer builds from each request as Answering says; the client's
 * events gather in Log and Failures as text. Frame runs the engine without game time and Pass
 * moves that time, and the waiting helpers are built from these two. Server and Url choose by
 * _server, so UseRealSockets has to come before them.
 */
#pragma once

#include <gmock/gmock.h>

#include <algorithm>
#include <atomic>
#include <chrono>
#include <memory>
#include <optional>
#include <string>
#include <thread>
#include <vector>

#include "base/json.h"
#include "client/core/network/push/impl/web_socket_client_factory.h"
#include "engine/net/beast_socket_factory.h"
#include "engine/testing/net/loopback_server.h"
#include "engine/testing/net/scripted_push_server.h"
#include "engine/testing/net/test_authority.h"
#include "engine/testing/stage.h"
#include "engine/testing/test_clock.h"

namespace qs::network::push {

// A push server, in memory or on real sockets, and a client whose clock the test controls. Game time does not advance
// while the two exchange messages.
class PushTest : public testing::Test {
 protected:
  // None leaves requests open, Errors adds an error to the answer, and NoData sends a handshake
  // answer without the data the client needs.
  enum class Answers { All, None, Errors, NoData };

  PushTest() { Listen(_stage.PushServer()); }
  // Members die in reverse order, the real server before the client, so the client is disposed
  // while its server still stands.
  ~PushTest() override {
    if (_client) _client->Dispose();
  }

  // Uses TLS if the server has an identity. The client trusts identities issued by _authority.
  void UseRealSockets(std::optional<TestAuthority::Identity> identity = {},
                      std::chrono::milliseconds openLimit = std::chrono::seconds(20)) {
    _server = identity ? std::make_unique<LoopbackServer>(*identity) : std::make_unique<LoopbackServer>();
    Listen(*_server);
    _sockets =
        std::make_shared<BeastSocketFactory>(TrustedAuthorities{_authority.Certificate()},
                                             SocketLimits{.Open = openLimit, .Close = std::chrono::milliseconds(50)});
    _stage.Container().Instance(_sockets).As<IWebSocketConnectionFactory>().Override();
    _stage.Engine().At(Moment::Begin) += [this] { _sockets->Poll(); };
  }

  PushScript& Server() { return _server ? static_cast<PushScript&>(*_server) : _stage.PushServer(); }
  std::string Url(const std::string& path = "/push") const {
    return _server ? _server->SocketUrl(path) : "ws://push.test" + path;
  }

  // Created on first use.
  IWebSocketClient& Client() {
    if (!_client) {
      _client = _stage.Container().Create<WebSocketClientFactory>()->Create();
      _client->StartConnecting += [this] { Log += "connecting "; };
      _client->Connected += [this] { Log += "connected "; };
      _client->StartDisconnecting += [this] { Log += "disconnecting "; };
      _client->Disconnected += [this] { Log += "disconnected "; };
      _client->Subscribed += [this](const std::string& channel) { Log += "+" + channel + ' '; };
      _client->UnSubscribed += [this](const std::string& channel) { Log += "-" + channel + ' '; };
      _client->InternalError += [this](const std::exception_ptr& failure) { Failures.push_back(MessageOf(failure)); };
    }
    return *_client;
  }
  void Connect(std::vector<std::string> channels = {"news"}) {
    Client().Initialise(Url(), std::move(channels));
    Client().Connect().Ignore();
    ASSERT_TRUE(Until([&] { return Client().IsConnected() && HasOneClient(); }));
  }

  // The sleep gives a real server time to work; the step of 0 leaves the game time where it is.
  void Frame() {
    if (_server) std::this_thread::sleep_for(std::chrono::milliseconds(1));
    _stage.Engine().Step(0);
  }
  template <class Condition>
  bool Until(Condition condition) {
    for (int frame = 0; frame < 20'000; ++frame) {
      if (condition()) return true;
      Frame();
    }
    return false;
  }
  // Runs enough frames for the other side's messages to arrive.
  void Settle() {
    for (int frame = 0; frame < (_server ? 60 : 5); ++frame) Frame();
  }
  void Pass(float seconds) { _stage.Wait(seconds); }
  // Advances the time, slowly enough that a real server does not time out.
  template <class Condition>
  bool PassUntil(Condition condition) {
    for (int second = 0; second < 100 && !condition(); ++second) {
      Pass(1);
      Settle();
    }
    return condition();
  }

  bool HasOneClient() { return Server().Clients().size() == 1; }
  // Runs an action that makes the client send a message, and waits until the server has received it.
  template <class Action>
  auto UntilHeard(Action action) {
    // Counted before the action, because the text may reach the server while the action still
    // runs.
    const std::size_t before = Server().Texts().size();
    auto result = action();
    EXPECT_TRUE(Until([&] { return Server().Texts().size() > before; }));
    return result;
  }
  // Defined in web_socket_client_test.cpp, so a test that uses it has to be linked with that file.
  std::vector<std::string> LogLines() const;
  int CountLogged(const std::string& line) const {
    const auto lines = LogLines();
    // Whole lines are compared, so the caller gives the level too: [Debug]: Get message: #1
    // matches [WebSocket][Debug]: Get message: #1.
    return static_cast<int>(std::count(lines.begin(), lines.end(), "[WebSocket]" + line));
  }
  // The payload goes in as raw JSON: the payload null becomes a data field that is null, not a
  // string.
  static std::string Message(const std::string& channel, const std::string& payload) {
    return R"({"event":"#publish","data":{"channel":")" + channel + R"(","data":)" + payload + "}}";
  }

  std::string Log;
  std::vector<std::string> Failures;
  std::atomic<Answers> Answering = Answers::All;
  // One hour in milliseconds, so that silence ends no connection by default. It is sent in the
  // handshake answer, so a change counts from the next handshake on.
  std::atomic<int> PingTimeout = 3'600'000;

  const TestAuthority _authority;
  Stage _stage;
  std::shared_ptr<IWebSocketClient> _client;

 private:
  void Listen(PushScript& server) {
    server.OnText([this](PushClient& client, const std::string& text) {
      // The text #2 is the client's reply to the ping #1. It is not JSON and gets no answer.
      if (text != "#2") Answer(client, Json::Parse(text));
    });
  }
  void Answer(PushClient& client, const Json& request) const {
    if (Answering == Answers::None) return;
    // The answer carries the number of its request: cid 3 is answered with rid 3.
    JsonObject answer{{"rid", request["cid"]}};
    if (Answering == Answers::Errors) answer["error"] = JsonObject{{"name", "Refusal"}, {"message", "not you"}};
    if (Answering != Answers::NoData && request["event"].Or("") == "#handshake") {
      answer["data"] = JsonObject{{"id", "s1"}, {"isAuthenticated", false}, {"pingTimeout", PingTimeout.load()}};
    }
    client.Push(Json(std::move(answer)).ToString());
  }

  std::unique_ptr<LoopbackServer> _server;
  std::shared_ptr<BeastSocketFactory> _sockets;
};

}  // namespace qs::network::push
