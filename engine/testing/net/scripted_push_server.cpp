/*
 * Plays both ends of a websocket in memory. Connect makes a Client, which is the server's end, and
 * returns a Wire that passes the tested code's calls to it; what happens to the connection is
 * added to the WireNews of the caller. Poll advances the clock and ends clients whose deadline has
 * passed. Client::Finish reports an ending once, while destroying the Wire ends the client without
 * news.
 */
#include "engine/testing/net/scripted_push_server.h"

#include <limits>

namespace qs {
namespace {

constexpr double kOpenSeconds = 30;
constexpr double kCloseSeconds = 5;

}  // namespace

class ScriptedPushServer::Client final : public PushClient {
 public:
  Client(std::weak_ptr<ScriptedPushServer> server, std::string url, std::shared_ptr<WireNews> news)
      : PushClient(std::move(url)), _server(std::move(server)), _news(std::move(news)) {}

  // Actions of the server.

  void Accept() {
    _isOpen = true;
    _news->Add(WireNews::Kind::Opened);
  }
  void Refuse() { Finish("The server refused the websocket."); }
  void GiveUpAt(double time) { _givesUpAt = time; }
  void Push(std::string text) override {
    if (!_isOver && !_isStalled) _news->Add(WireNews::Kind::Text, std::move(text));
  }
  // There are no frames here, so Drop, HalfFrame and Garbage all lead to the same failure.
  void End(Parting how) override { Finish(how == Parting::Close ? "" : "The server dropped the connection."); }
  void Stall() override { _isStalled = true; }

  // Actions of the client.

  void Send(const std::string& text) {
    if (_isOver) return;
    // A text counts as sent even if the server has stalled, but then the script does not hear it.
    _news->Add(WireNews::Kind::Sent);
    const auto server = _server.lock();
    if (server && !_isStalled) server->Hear(*this, text);
  }
  void Close(double now) {
    // A stalled server does not answer the close: closed at second 10, the websocket ends at 15,
    // without a failure since it was open.
    if (_isOpen && _isStalled) return GiveUpAt(now + kCloseSeconds);
    Finish(_isOpen ? "" : "The connection was closed before it was open.");
  }
  void Wait(double now) {
    if (now >= _givesUpAt) Finish(_isOpen ? "" : "The server did not answer in time.");
  }
  void Vanish() {
    // Runs again when the Wire goes after an ending, and also for clients that never joined, so
    // Leave must accept both.
    _isOver = true;
    if (const auto server = _server.lock()) server->Leave(*this);
  }

 private:
  void Finish(const char* failure) {
    if (_isOver) return;
    if (*failure) _news->Add(WireNews::Kind::Failed, failure);
    _news->Add(WireNews::Kind::Closed);
    Vanish();
  }

  // Weak, since the server lists its open clients, and strong references both ways would keep both
  // alive.
  const std::weak_ptr<ScriptedPushServer> _server;
  const std::shared_ptr<WireNews> _news;
  double _givesUpAt = std::numeric_limits<double>::infinity();
  bool _isOpen = false;
  bool _isStalled = false;
  bool _isOver = false;
};

class ScriptedPushServer::Wire final : public ISocketWire {
 public:
  Wire(std::weak_ptr<ScriptedPushServer> server, std::shared_ptr<Client> client)
      : _server(std::move(server)), _client(std::move(client)) {}
  ~Wire() override { _client->Vanish(); }

  void Send(std::string text) override { _client->Send(text); }
  void Close() override {
    if (const auto server = _server.lock()) _client->Close(server->_clock.Seconds());
  }

 private:
  const std::weak_ptr<ScriptedPushServer> _server;
  const std::shared_ptr<Client> _client;
};

ScriptedPushServer::ScriptedPushServer() = default;
ScriptedPushServer::~ScriptedPushServer() = default;

std::unique_ptr<ISocketWire> ScriptedPushServer::Connect(const std::string& url, std::shared_ptr<WireNews> news) {
  const auto self = std::static_pointer_cast<ScriptedPushServer>(shared_from_this());
  const auto client = std::make_shared<Client>(self, url, std::move(news));
  // _made also covers clients that never joined, such as those stalled while opening, whose
  // deadlines Poll must check.
  _made.push_back(client);
  switch (GetOpening()) {
    case Opening::Accept:
      Join(client);
      client->Accept();
      break;
    case Opening::Refuse:
      client->Refuse();
      break;
    case Opening::Stall:
      client->GiveUpAt(_clock.Seconds() + kOpenSeconds);
      break;
  }
  return std::make_unique<Wire>(self, client);
}

void ScriptedPushServer::Poll() {
  _clock.Tick();
  std::erase_if(_made, [](const auto& each) { return each.expired(); });
  const auto made = _made;
  for (const auto& each : made) {
    if (const auto client = each.lock()) client->Wait(_clock.Seconds());
  }
  WireSocketFactory::Poll();
}

}  // namespace qs
