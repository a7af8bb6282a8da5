/*
 * Runs websocket connections on one network thread. Connect checks the URL and starts a Session
 * coroutine, which resolves the host, connects, encrypts if needed, shakes hands and then reads
 * until the connection ends. The caller gets a Wire, whose calls are posted to the network thread,
 * so a session's state needs no lock. Messages, failures and the end of the connection travel back
 * through the WireNews given to Connect.
 */
#define BOOST_ASIO_SEPARATE_COMPILATION  // see boost_sources.cpp
#define BOOST_BEAST_SEPARATE_COMPILATION

#include "engine/net/beast_socket_factory.h"

#include <boost/asio/any_completion_handler.hpp>
#include <boost/asio/co_spawn.hpp>
#include <boost/asio/connect.hpp>
#include <boost/asio/detached.hpp>
#include <boost/asio/io_context.hpp>
#include <boost/asio/ip/tcp.hpp>
#include <boost/asio/ssl/host_name_verification.hpp>
#include <boost/asio/ssl/stream.hpp>
#include <boost/asio/steady_timer.hpp>
#include <boost/asio/use_awaitable.hpp>
#include <boost/beast/core.hpp>
#include <boost/beast/websocket.hpp>
#include <deque>
#include <functional>
#include <optional>
#include <thread>

#include "engine/net/url.h"

namespace qs {
namespace {

namespace asio = boost::asio;
namespace beast = boost::beast;
namespace websocket = beast::websocket;
using asio::use_awaitable;
using asio::ip::tcp;
using boost::system::error_code;
using boost::system::system_error;

// Hides plain and encrypted connections behind one type, and completion handlers behind another. The websocket code is
// large, and would otherwise be compiled for each combination.
class Channel {
 public:
  using executor_type = asio::io_context::executor_type;
  using Socket = asio::basic_stream_socket<tcp, executor_type>;
  using Handler = asio::any_completion_handler<void(error_code, std::size_t)>;

  explicit Channel(asio::io_context& context) : _socket(context) {}

  executor_type get_executor() { return _socket.get_executor(); }

  asio::awaitable<void> Connect(tcp::resolver::results_type addresses) {
    // A Cut may come when the lookup has already finished and can no longer be cancelled. Without
    // this check async_connect would open the closed socket again.
    if (_isClosed) throw system_error(asio::error::operation_aborted);
    co_await asio::async_connect(_socket, addresses, use_awaitable);
    // Turns off Nagle's algorithm, which could hold back a small message until earlier data is
    // acknowledged.
    _socket.set_option(tcp::no_delay(true));
  }

  asio::awaitable<void> Encrypt(asio::ssl::context& context, const std::string& host) {
    _tls.emplace(_socket, context);
    error_code isName;
    asio::ip::make_address(host, isName);
    if (isName) SSL_set_tlsext_host_name(_tls->native_handle(), host.c_str());
    _tls->set_verify_mode(asio::ssl::verify_peer);
    // verify_peer checks the chain of certificates; this also ties the certificate to the
    // requested host.
    _tls->set_verify_callback(asio::ssl::host_name_verification(host));
    co_await _tls->async_handshake(asio::ssl::stream_base::client, use_awaitable);
  }

  // May be called repeatedly and before a connection exists, hence the ignored errors. Pending
  // operations then complete with an error, which ends the coroutines waiting for them.
  void Close() {
    _isClosed = true;
    error_code ignored;
    _socket.shutdown(tcp::socket::shutdown_both, ignored);
    _socket.close(ignored);
  }

  template <class Buffers, class Token>
  auto async_read_some(const Buffers& buffers, Token&& token) {
    const auto start = [this](auto handler, asio::mutable_buffer buffer) { Read(buffer, std::move(handler)); };
    // One buffer is enough, because a read may return less than was asked for. Of buffers with 0,
    // 100 and 50 bytes, the second is used and at most 100 bytes are read.
    return asio::async_initiate<Token, void(error_code, std::size_t)>(start, token, FirstOf(buffers));
  }

  template <class Buffers, class Token>
  auto async_write_some(const Buffers& buffers, Token&& token) {
    // Joins the buffers so that, for example, 8 and 200 bytes go out as one write of 208.
    // _outgoing must stay unchanged until that write completes, so writes must not overlap.
    _outgoing.resize(asio::buffer_size(buffers));
    asio::buffer_copy(asio::buffer(_outgoing), buffers);
    const auto start = [this](auto handler) { Write(std::move(handler)); };
    return asio::async_initiate<Token, void(error_code, std::size_t)>(start, token);
  }

 private:
  template <class Buffers>
  static asio::mutable_buffer FirstOf(const Buffers& buffers) {
    for (auto each = asio::buffer_sequence_begin(buffers); each != asio::buffer_sequence_end(buffers); ++each) {
      if (const asio::mutable_buffer buffer = *each; buffer.size() > 0) return buffer;
    }
    return {};
  }

  void Read(asio::mutable_buffer buffer, Handler handler) {
    if (_tls) return _tls->async_read_some(buffer, std::move(handler));
    _socket.async_read_some(buffer, std::move(handler));
  }
  void Write(Handler handler) {
    if (_tls) return _tls->async_write_some(asio::buffer(_outgoing), std::move(handler));
    _socket.async_write_some(asio::buffer(_outgoing), std::move(handler));
  }

  Socket _socket;
  // Empty for a plain connection. It refers to _socket and so must be declared after it, to be
  // destroyed first.
  std::optional<asio::ssl::stream<Socket&>> _tls;
  std::string _outgoing;
  bool _isClosed = false;
};

// Beast finds this function and async_teardown by argument-dependent lookup. They tell it how to
// close a stream type it does not know.
void beast_close_socket(Channel& channel) { channel.Close(); }

// Called after the closing handshake.
template <class Handler>
void async_teardown(beast::role_type, Channel& channel, Handler&& handler) {
  channel.Close();
  // Posted, because an asynchronous operation must not call its handler from inside the function
  // that starts it.
  asio::post(channel.get_executor(), beast::bind_front_handler(std::forward<Handler>(handler), error_code()));
}

// The network thread's side of one connection. Everything here runs on that thread; the coroutines own the session.
class Session final : public std::enable_shared_from_this<Session> {
 public:
  Session(asio::io_context& context, asio::ssl::context& tls, Url url, std::shared_ptr<WireNews> news,
          SocketLimits limits)
      : _socket(context),
        _resolver(context),
        _deadline(context),
        _tls(tls),
        _url(std::move(url)),
        _news(std::move(news)),
        _limits(limits) {}

  // The coroutine's own copy of the pointer keeps the session alive until Run ends. A closing
  // handshake ends Read with websocket::error::closed, which counts as no failure.
  static asio::awaitable<void> Run(std::shared_ptr<Session> self) {
    std::string failure;
    try {
      // One deadline covers the lookup, the connection, TLS and the websocket handshake together.
      self->CutAfter(self->_limits.Open);
      co_await self->Open();
      self->_deadline.cancel();
      self->_isOpen = true;
      self->_news->Add(WireNews::Kind::Opened);
      co_await self->Read();
    } catch (const system_error& error) {
      if (error.code() != websocket::error::closed) failure = error.code().message();
    } catch (const std::exception& error) {
      failure = error.what();
    }
    self->_deadline.cancel();
    self->Report(failure);
  }

  void Send(std::string text) { Queue(std::move(text)); }

  // Before the connection is open there is no closing handshake to make, so it is cut at once.
  // Later, the deadline covers the texts still queued as well as the server's reply.
  void Close() {
    _isClosing = true;
    if (!_isOpen) return Cut();
    CutAfter(_limits.Close);
    Queue(std::nullopt);
  }

  void Cut() {
    // During the lookup the socket is not yet in use, so closing it would not be enough.
    _resolver.cancel();
    _socket.next_layer().Close();
  }

 private:
  asio::awaitable<void> Open() {
    const auto addresses = co_await _resolver.async_resolve(_url.Host, std::to_string(_url.Port), use_awaitable);
    co_await _socket.next_layer().Connect(addresses);
    if (_url.IsEncrypted()) co_await _socket.next_layer().Encrypt(_tls, _url.Host);

    const std::string target = _url.Query.empty() ? _url.Path : _url.Path + '?' + _url.Query;
    co_await _socket.async_handshake(_url.HostAndPort(), target, use_awaitable);
  }

  asio::awaitable<void> Read() {
    // The loop has no exit of its own: async_read throws when the connection ends. Binary messages
    // are read and dropped.
    for (;;) {
      beast::flat_buffer message;
      co_await _socket.async_read(message, use_awaitable);
      if (_socket.got_text()) _news->Add(WireNews::Kind::Text, beast::buffers_to_string(message.data()));
    }
  }

  // Only one write may run at a time. nullopt means the close frame, which is sent after the texts queued before it.
  void Queue(std::optional<std::string> frame) {
    _unsent.push_back(std::move(frame));
    // A frame stays in the queue while it is being written. A size of 1 therefore means that no
    // Write is running; with more, the running one will reach the new frame.
    if (_unsent.size() == 1) asio::co_spawn(_socket.get_executor(), Write(shared_from_this()), asio::detached);
  }

  // A write failure also ends the read loop, which reports it.
  static asio::awaitable<void> Write(std::shared_ptr<Session> self) {
    while (!self->_unsent.empty()) {
      // The nullopt is never popped, so texts queued after it are not sent and no second Write
      // starts.
      if (!self->_unsent.front()) co_return co_await self->_socket.async_close(websocket::normal, use_awaitable);
      co_await self->_socket.async_write(asio::buffer(*self->_unsent.front()), use_awaitable);
      // The write reads directly from the front string, so it is popped only now. Adding to the
      // back of a deque does not move it.
      self->_unsent.pop_front();
      self->_news->Add(WireNews::Kind::Sent);
    }
  }

  void CutAfter(std::chrono::milliseconds time) {
    _deadline.expires_after(time);
    _deadline.async_wait([weak = weak_from_this()](error_code cancelled) {
      const auto self = weak.lock();
      if (cancelled || !self) return;
      // Lets Report tell a missed deadline from other reasons for a cut.
      self->_hasTimedOut = true;
      self->Cut();
    });
  }

  // Errors are not reported for an open connection that the client was closing anyway.
  void Report(std::string failure) {
    // A cut makes the pending operation fail with a general text about cancelling, so the real
    // reason replaces it here. A missed deadline before opening is checked last and wins.
    if (_isClosing) failure = _isOpen ? "" : "The connection was closed before it was open.";
    if (_hasTimedOut && !_isOpen) failure = "The server did not answer in time.";
    if (!failure.empty()) _news->Add(WireNews::Kind::Failed, std::move(failure));
    _news->Add(WireNews::Kind::Closed);
  }

  // The false leaves out Beast's support for compressed messages.
  websocket::stream<Channel, false> _socket;
  tcp::resolver _resolver;
  asio::steady_timer _deadline;
  asio::ssl::context& _tls;
  const Url _url;
  const std::shared_ptr<WireNews> _news;
  const SocketLimits _limits;
  std::deque<std::optional<std::string>> _unsent;
  bool _isOpen = false;
  bool _isClosing = false;
  bool _hasTimedOut = false;
};

}  // namespace

// The network thread, and the state that all connections share.
class BeastSocketFactory::Network : public std::enable_shared_from_this<Network> {
 public:
  Network(const TrustedAuthorities& authorities, SocketLimits limits) : _limits(limits) {
    SSL_CTX_set_min_proto_version(_tls.native_handle(), TLS1_2_VERSION);
    _tls.set_default_verify_paths();
    if (!Trust(authorities, _tls.native_handle())) throw ArgumentException("An authority's certificate cannot be read");
    // Started last: an exception after this line would destroy a joinable thread, which ends the
    // program.
    _thread = std::thread([this] { _context.run(); });
  }
  // Open connections are not waited for. Their suspended coroutines are destroyed with _context,
  // which is declared after _tls so that the sessions never outlive it. The last owner must not
  // let go on the network thread, as a thread cannot join itself.
  ~Network() {
    _context.stop();
    _thread.join();
  }

  std::unique_ptr<ISocketWire> Connect(Url url, std::shared_ptr<WireNews> news) {
    auto session = std::make_shared<Session>(_context, _tls, std::move(url), std::move(news), _limits);
    // Made before the coroutine takes over the only owning pointer. From then on the wire cannot
    // keep the session alive.
    auto wire = std::make_unique<Wire>(weak_from_this(), session);
    asio::co_spawn(_context, Session::Run(std::move(session)), asio::detached);
    return wire;
  }

 private:
  // The main thread's end of a session.
  class Wire final : public ISocketWire {
   public:
    Wire(std::weak_ptr<Network> network, std::weak_ptr<Session> session)
        : _network(std::move(network)), _session(std::move(session)) {}
    ~Wire() override {
      Tell([](Session& session) { session.Cut(); });
    }

    void Send(std::string text) override {
      Tell([text = std::move(text)](Session& session) { session.Send(text); });
    }
    void Close() override {
      Tell([](Session& session) { session.Close(); });
    }

   private:
    // Posted calls run in their order, so a Close stays behind an earlier Send. When the network
    // or the session is gone, the call does nothing.
    void Tell(std::function<void(Session&)> what) {
      const auto network = _network.lock();
      if (!network) return;
      asio::post(network->_context, [weak = _session, what = std::move(what)] {
        if (const auto session = weak.lock()) what(*session);
      });
    }

    const std::weak_ptr<Network> _network;
    const std::weak_ptr<Session> _session;
  };

  const SocketLimits _limits;
  asio::ssl::context _tls{asio::ssl::context::tls_client};
  asio::io_context _context{1};
  // Without this, run would return, and the thread end, whenever no connection has work.
  asio::executor_work_guard<asio::io_context::executor_type> _work = asio::make_work_guard(_context);
  std::thread _thread;
};

BeastSocketFactory::BeastSocketFactory(TrustedAuthorities authorities, SocketLimits limits)
    : _network(std::make_shared<Network>(authorities, limits)) {}

BeastSocketFactory::~BeastSocketFactory() = default;

std::unique_ptr<ISocketWire> BeastSocketFactory::Connect(const std::string& url, std::shared_ptr<WireNews> news) {
  // A wrong address throws here, on the caller's thread; failures of the connection itself arrive
  // later as news.
  auto parts = Url::Parse(url);
  if (!parts || (parts->Scheme != "ws" && parts->Scheme != "wss")) {
    throw ArgumentException("Not the address of a websocket");
  }
  return _network->Connect(std::move(*parts), std::move(news));
}

}  // namespace qs
