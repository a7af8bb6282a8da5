/*
 * Turns the events that a wire reports, possibly on other threads, into state changes, callbacks
 * and finished send tasks on the polling thread. WireNews is the locked queue between the two
 * sides, and Connection drains it in Poll. Each Open creates a new queue, so late events of an
 * earlier wire cannot reach a reopened connection. The factory holds its connections weakly and
 * polls those still alive.
 */
#include "engine/net/socket_wire.h"

#include <deque>
#include <utility>

#include "base/completion_source.h"

namespace qs {

void WireNews::Add(Kind what, std::string text) {
  const std::lock_guard lock(_lock);
  _items.push_back({what, std::move(text)});
}

std::size_t WireNews::Count() const {
  const std::lock_guard lock(_lock);
  return _items.size();
}

// Needs a queue that is not empty, since front() is undefined otherwise. Poll takes no more items
// than it counted before.
WireNews::Item WireNews::Take() {
  const std::lock_guard lock(_lock);
  Item item = std::move(_items.front());
  _items.pop_front();
  return item;
}

class WireSocketFactory::Connection final : public IWebSocketConnection {
 public:
  Connection(std::weak_ptr<WireSocketFactory> factory, std::string url)
      : _factory(std::move(factory)), _url(std::move(url)) {}

  const std::string& Url() const override { return _url; }
  State GetState() const override { return _state; }

  void Open() override {
    if (_state != State::Closed) throw InvalidOperationException("The connection is not closed.");
    const auto factory = _factory.lock();
    if (!factory) throw ObjectDisposedException("The network was shut down.");
    auto news = std::make_shared<WireNews>();
    // If Connect throws, _news and _state are untouched and the connection stays closed.
    _wire = factory->Connect(_url, news);
    _news = std::move(news);
    _state = State::Opening;
  }

  Task<> Send(std::string text) override {
    if (_state != State::Open) throw InvalidOperationException("The SendAsync method is not available.");
    // Queued before the wire gets the text, because each Sent event finishes the oldest entry.
    _sends.emplace_back();
    _wire->Send(std::move(text));
    return _sends.back().GetTask();
  }

  void Close() override {
    if (_state == State::Closed || _state == State::Closing) return;
    if (_state == State::Open) _state = State::Closing;
    _wire->Close();
  }

  // Raises no OnClose. Resetting _news also makes a Poll that is under way stop after the current
  // event.
  void Dispose() override {
    _state = State::Closed;
    _news.reset();
    _wire.reset();
    _sends.clear();
  }

  // Events caused by a listener wait for the next poll. So do the remaining events if a listener throws.
  void Poll() {
    const auto news = _news;
    for (std::size_t left = news ? news->Count() : 0; left > 0; --left) {
      const auto [what, text] = news->Take();
      Raise(what, text);
      if (_news != news) return;  // a listener disposed or reopened the connection
    }
  }

 private:
  void Raise(WireNews::Kind what, const std::string& text) {
    switch (what) {
      case WireNews::Kind::Opened:
        _state = State::Open;
        return OnOpen();
      case WireNews::Kind::Text:
        return OnMessage(text);
      case WireNews::Kind::Sent:
        return EndSend(nullptr);
      case WireNews::Kind::Failed:
        return OnError(std::make_exception_ptr(WebSocketException(text)));
      case WireNews::Kind::Closed:
        return EndConnection();
    }
  }

  void EndSend(const std::exception_ptr& failure) {
    const auto send = std::move(_sends.front());
    // Removed before it is completed, so that code resumed by the completion may send again.
    _sends.pop_front();
    if (failure) {
      send.TrySetException(failure);
    } else {
      send.TrySetResult();
    }
  }

  void EndConnection() {
    _state = State::Closed;
    _wire.reset();
    // The old sends leave the member before OnClose runs. A listener may then reopen the
    // connection without its new sends failing along with the old ones.
    const auto unsent = std::exchange(_sends, {});
    OnClose();
    const WebSocketException failure("The connection closed before the text was sent.");
    for (const auto& each : unsent) each.TrySetException(std::make_exception_ptr(failure));
  }

  const std::weak_ptr<WireSocketFactory> _factory;
  const std::string _url;
  State _state = State::Closed;
  std::shared_ptr<WireNews> _news;
  std::unique_ptr<ISocketWire> _wire;
  std::deque<CompletionSource<>> _sends;
};

std::shared_ptr<IWebSocketConnection> WireSocketFactory::Create(std::string url) {
  const auto connection = std::make_shared<Connection>(weak_from_this(), std::move(url));
  _connections.push_back(connection);
  return connection;
}

void WireSocketFactory::Poll() {
  std::erase_if(_connections, [](const auto& each) { return each.expired(); });
  const auto connections = _connections;  // a listener may create further ones
  for (const auto& each : connections) {
    // The locked pointer keeps the connection alive while it polls, even if a listener drops the
    // last other reference.
    if (const auto connection = each.lock()) connection->Poll();
  }
}

}  // namespace qs
