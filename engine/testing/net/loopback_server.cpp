/*
 * Serves HTTP and websockets on the loopback address from one background thread, while the test
 * scripts the answers from its own. Serve reads a plain connection, asks the AnswerBook side for
 * each answer and lets Reply send or spoil it; an upgrade goes to Open, which reports to the
 * PushScript side through Join, Hear and Leave. TLS connections are decrypted and passed on to the
 * plain port. Sockets belong to the server's thread, so the test's calls to a session are posted
 * there, and the destructor joins that thread before the scripts go away.
 */
#define BOOST_ASIO_SEPARATE_COMPILATION  // see engine/net/boost_sources.cpp
#define BOOST_BEAST_SEPARATE_COMPILATION

#include "engine/testing/net/loopback_server.h"

#include <array>
#include <boost/asio/co_spawn.hpp>
#include <boost/asio/detached.hpp>
#include <boost/asio/io_context.hpp>
#include <boost/asio/ip/tcp.hpp>
#include <boost/asio/ssl/context.hpp>
#include <boost/asio/ssl/stream.hpp>
#include <boost/asio/steady_timer.hpp>
#include <boost/asio/use_awaitable.hpp>
#include <boost/asio/write.hpp>
#include <boost/beast/core.hpp>
#include <boost/beast/http.hpp>
#include <boost/beast/websocket.hpp>
#include <chrono>
#include <deque>
#include <thread>

namespace qs {
namespace {

namespace asio = boost::asio;
namespace beast = boost::beast;
namespace http = beast::http;
namespace websocket = beast::websocket;
using asio::use_awaitable;
using asio::ip::tcp;
using HttpRequest = http::request<http::string_body>;

constexpr double kFrameSeconds = 1.0 / 60;

asio::awaitable<void> Sleep(double seconds) {
  if (seconds <= 0) co_return;
  asio::steady_timer timer(co_await asio::this_coro::executor);
  timer.expires_after(std::chrono::microseconds(static_cast<long>(seconds * 1e6)));
  co_await timer.async_wait(use_awaitable);
}

// The view does not own its bytes. Callers await the write in the same expression, which keeps a
// temporary such as HeadOf(answer) alive until it is sent.
asio::awaitable<void> Write(tcp::socket& socket, std::string_view bytes) {
  co_await asio::async_write(socket, asio::buffer(bytes), use_awaitable);
}

// Keeps reading without responding, until the peer disconnects.
asio::awaitable<void> Ignore(tcp::socket& socket) {
  // The loop ends only by the exception of a failed read, so code after an awaited Ignore does not
  // run.
  std::array<char, 4096> unheard;
  for (;;) co_await socket.async_read_some(asio::buffer(unheard), use_awaitable);
}

// Forwards data until either side disconnects, then closes the other side too.
template <class From, class To>
asio::awaitable<void> Pass(From& from, To& to) {
  std::array<char, 16384> piece;
  try {
    for (;;) {
      const std::size_t size = co_await from.async_read_some(asio::buffer(piece), use_awaitable);
      co_await asio::async_write(to, asio::buffer(piece, size), use_awaitable);
    }
  } catch (const boost::system::system_error&) {
    // Closing both ends makes the Pass of the opposite direction fail too, so that it also
    // finishes.
    boost::system::error_code ignored;
    beast::get_lowest_layer(from).close(ignored);
    beast::get_lowest_layer(to).close(ignored);
  }
}

SentRequest Described(const HttpRequest& request) {
  HeaderList headers;
  for (const auto& field : request) headers.Add(field.name_string(), field.value());
  const std::string host = request[http::field::host];
  return Received(request.method_string(), "http://" + host + std::string(request.target()), headers, request.body());
}

std::string HeadOf(const ScriptedAnswer& answer) {
  HeaderList headers = answer.Headers;
  // Without a length the client finds the end of the body by the connection closing, which is why
  // Reply then returns false.
  if (answer.HidesLength) {
    headers.Set("Connection", "close");
  } else {
    // States the full size even if Reply sends less, so the client can tell that a half body is
    // incomplete.
    headers.Set("Content-Length", std::to_string(answer.Body.size()));
  }
  std::string head = "HTTP/1.1 " + std::to_string(answer.Status) + " \r\n";
  for (const auto& [name, value] : headers) head += name + ": " + value + "\r\n";
  return head + "\r\n";
}

// Answers one request. True when the connection can carry another.
asio::awaitable<bool> Reply(tcp::socket& socket, bool isHead, ScriptedAnswer answer) {
  // The delay comes before any mishap, too. With Seconds = 1 and Frames = 30 it is 1.5 seconds.
  co_await Sleep(answer.Seconds + answer.Frames * kFrameSeconds);
  if (answer.Fault == Mishap::Drop) co_return false;
  if (answer.Fault == Mishap::Stall) co_await Ignore(socket);
  if (answer.Fault == Mishap::Garbage) {
    co_await Write(socket, "What was the question?\r\n\r\n");
    co_return false;
  }
  co_await Write(socket, HeadOf(answer));
  const bool isHalf = answer.Fault == Mishap::HalfBody;
  std::string_view left = answer.Body;
  // A HEAD request gets the headers alone. For HalfBody, 10 bytes are cut to 5.
  left = left.substr(0, isHead ? 0 : isHalf ? left.size() / 2 : left.size());
  while (!left.empty()) {
    // With ChunkBytes = 4, a body of 10 bytes goes out as 4, 4 and 2, with a frame's pause between
    // the pieces but none after the last.
    const std::size_t size = answer.ChunkBytes > 0 ? std::min(answer.ChunkBytes, left.size()) : left.size();
    co_await Write(socket, left.substr(0, size));
    left.remove_prefix(size);
    if (!left.empty()) co_await Sleep(kFrameSeconds);
  }
  co_return !isHalf && !answer.HidesLength;
}

// The server's end of one websocket. Everything here runs on the server's thread; the coroutines own it.
class SocketSession final : public std::enable_shared_from_this<SocketSession> {
 public:
  explicit SocketSession(tcp::socket socket) : _socket(std::move(socket)) {}

  asio::awaitable<void> Accept(HttpRequest request) { co_await _socket.async_accept(request, use_awaitable); }

  asio::awaitable<std::string> Read() {
    beast::flat_buffer message;
    try {
      co_await _socket.async_read(message, use_awaitable);
    } catch (const boost::system::system_error&) {
      // Stall cancels the pending read, which then fails here. That failure is swallowed, while a
      // real disconnect goes on to Open.
      if (!_isStalled) throw;
    }
    // Stands outside the handler because a coroutine cannot await inside a catch block. It keeps
    // the connection open but unanswered.
    if (_isStalled) co_await Ignore(_socket.next_layer());
    co_return beast::buffers_to_string(message.data());
  }

  void Push(std::string text) {
    if (_isStalled) return;
    Queue([text = std::move(text)](SocketSession& self) { return self.Send(text); });
  }

  void End(Parting how) {
    Queue([how](SocketSession& self) { return self.Part(how); });
  }

  void Stall() {
    _isStalled = true;
    _socket.next_layer().cancel();
  }

 private:
  using Step = std::function<asio::awaitable<void>(SocketSession&)>;

  // The text is taken by value, so the coroutine owns the buffer for as long as the write lasts.
  asio::awaitable<void> Send(std::string text) { co_await _socket.async_write(asio::buffer(text), use_awaitable); }

  asio::awaitable<void> Part(Parting how) {
    if (how == Parting::Close) co_return co_await _socket.async_close(websocket::normal, use_awaitable);
    // Goes to the TCP socket directly, past the websocket framing. The length is explicit because
    // the bytes include a zero, at which a view of the bare literal would end.
    if (how == Parting::HalfFrame) co_await Write(_socket.next_layer(), std::string_view("\x81\x7E\x01\x00half", 8));
    if (how == Parting::Garbage) co_await Write(_socket.next_layer(), "What was the question?");
    _socket.next_layer().close();
  }

  // A websocket stream allows one write at a time, so the steps wait in line and run one after
  // another.
  void Queue(Step step) {
    _steps.push_back(std::move(step));
    // A running step stays in the queue until it is done. A size of 1 therefore means that no Run
    // is active, and a new one must start.
    if (_steps.size() == 1) asio::co_spawn(_socket.get_executor(), Run(shared_from_this()), asio::detached);
  }

  // The shared pointer in the coroutine's frame keeps the session alive while steps run, even if
  // Open has already ended.
  static asio::awaitable<void> Run(std::shared_ptr<SocketSession> self) {
    while (!self->_steps.empty()) {
      co_await self->_steps.front()(*self);
      // Removed only after the step has finished, because the step's captures live in the queue.
      self->_steps.pop_front();
    }
  }

  websocket::stream<tcp::socket, false> _socket;
  std::deque<Step> _steps;
  bool _isStalled = false;
};

}  // namespace

class LoopbackServer::Network : public std::enable_shared_from_this<Network> {
 public:
  Network(LoopbackServer& server, std::uint16_t port) : _server(server), _plain(_context, Local(port)) {}

  // Starts serving and returns the port.
  std::uint16_t Start(const TestAuthority::Identity* identity) {
    // Spawned before the thread starts, because run returns at once if the context has no work.
    asio::co_spawn(_context, AcceptPlain(), asio::detached);
    if (identity) {
      _tls.use_certificate(asio::buffer(identity->Certificate), asio::ssl::context::pem);
      _tls.use_private_key(asio::buffer(identity->Key), asio::ssl::context::pem);
      asio::co_spawn(_context, AcceptEncrypted(), asio::detached);
    }
    _thread = std::thread([this] { _context.run(); });
    // With an identity, callers get the encrypted port, and the plain one serves only as the
    // target of Decrypt.
    return (identity ? _encrypted : _plain).local_endpoint().port();
  }

  void Stop() {
    // The accept loops keep run busy, so join would wait forever without the stop.
    _context.stop();
    _thread.join();
  }

 private:
  // The handle through which tests use a session.
  class Client final : public PushClient {
   public:
    Client(std::string url, std::weak_ptr<Network> network, std::weak_ptr<SocketSession> session)
        : PushClient(std::move(url)), _network(std::move(network)), _session(std::move(session)) {}

    void Push(std::string text) override {
      Tell([text = std::move(text)](SocketSession& session) { session.Push(text); });
    }
    void End(Parting how) override {
      Tell([how](SocketSession& session) { session.End(how); });
    }
    void Stall() override {
      Tell([](SocketSession& session) { session.Stall(); });
    }

   private:
    // Called from the test's thread, so it only posts the work. If the network or the session is
    // gone, the call has no effect.
    void Tell(std::function<void(SocketSession&)> what) {
      const auto network = _network.lock();
      if (!network) return;
      asio::post(network->_context, [weak = _session, what = std::move(what)] {
        if (const auto session = weak.lock()) what(*session);
      });
    }

    const std::weak_ptr<Network> _network;
    const std::weak_ptr<SocketSession> _session;
  };

  static tcp::endpoint Local(std::uint16_t port) { return {asio::ip::address_v4::loopback(), port}; }

  asio::awaitable<void> AcceptPlain() {
    // Each connection gets its own coroutine, so a stalled or delayed one does not hold up the
    // others.
    for (;;) asio::co_spawn(_context, Serve(co_await _plain.async_accept(use_awaitable)), asio::detached);
  }

  // Decrypts TLS and forwards to the plain port, so the rest of the server handles only plain clients.
  asio::awaitable<void> AcceptEncrypted() {
    for (;;) asio::co_spawn(_context, Decrypt(co_await _encrypted.async_accept(use_awaitable)), asio::detached);
  }

  asio::awaitable<void> Decrypt(tcp::socket socket) {
    // Both directions use both streams, so they are shared and live until the second Pass ends.
    const auto outside = std::make_shared<asio::ssl::stream<tcp::socket>>(std::move(socket), _tls);
    const auto inside = std::make_shared<tcp::socket>(_context);
    co_await outside->async_handshake(asio::ssl::stream_base::server, use_awaitable);
    co_await inside->async_connect(_plain.local_endpoint(), use_awaitable);
    // The pointers are parameters, not captures: parameters are copied into the coroutine's frame,
    // while captures would vanish with the temporary lambda.
    asio::co_spawn(
        _context, [](auto in, auto out) -> asio::awaitable<void> { co_await Pass(*in, *out); }(inside, outside),
        asio::detached);
    co_await Pass(*outside, *inside);
  }

  asio::awaitable<void> Serve(tcp::socket socket) {
    socket.set_option(tcp::no_delay(true));  // otherwise the body waits until the headers are acknowledged
    // Kept across requests, since a read may already have fetched the start of the next one.
    beast::flat_buffer received;
    for (;;) {
      // A parser handles a single message, so each request needs a new one.
      http::request_parser<http::string_body> parser;
      parser.body_limit(boost::none);
      co_await http::async_read(socket, received, parser, use_awaitable);
      HttpRequest request = parser.release();
      if (websocket::is_upgrade(request)) co_return co_await Open(std::move(socket), std::move(request));
      // The test's handler runs here on the server's only thread, so one that blocks stops all
      // connections.
      ScriptedAnswer answer = _server.Take(Described(request));
      if (!co_await Reply(socket, request.method() == http::verb::head, std::move(answer))) co_return;
    }
  }

  asio::awaitable<void> Open(tcp::socket socket, HttpRequest request) {
    const Opening opening = _server.GetOpening();
    if (opening == Opening::Stall) co_await Ignore(socket);
    if (opening == Opening::Refuse) co_return co_await Write(socket, HeadOf({.Status = 502}));

    const auto session = std::make_shared<SocketSession>(std::move(socket));
    // Must come before Accept, which takes the request away, because the client's URL is read from
    // it.
    const auto client = std::make_shared<Client>(request.target(), weak_from_this(), session);
    co_await session->Accept(std::move(request));
    // Joined after the handshake, so that the test sees only clients that can receive.
    _server.Join(client);
    try {
      // Runs until a read throws, be it from the peer's disconnect or from a parting by the test.
      // A stalled session stays in Read and thus remains among the clients.
      for (;;) _server.Hear(*client, co_await session->Read());
    } catch (const boost::system::system_error&) {
      _server.Leave(*client);
    }
  }

  LoopbackServer& _server;
  asio::ssl::context _tls{asio::ssl::context::tls_server};
  // Declared before the acceptors, which are built on it and must be destroyed first.
  asio::io_context _context{1};
  tcp::acceptor _plain;
  tcp::acceptor _encrypted{_context, Local(0)};
  std::thread _thread;
};

LoopbackServer::LoopbackServer(std::string folder, std::uint16_t port)
    : AnswerBook(std::move(folder)), _network(std::make_shared<Network>(*this, port)) {
  // The thread may call back into this object at once, so it starts in the body, when the bases
  // and members are ready.
  _address = "127.0.0.1:" + std::to_string(_network->Start(nullptr));
}

LoopbackServer::LoopbackServer(const TestAuthority::Identity& identity, std::string folder)
    : AnswerBook(std::move(folder)),
      _network(std::make_shared<Network>(*this, 0)),
      _scheme("https://"),
      _socketScheme("wss://") {
  _address = "127.0.0.1:" + std::to_string(_network->Start(&identity));
}

// Stops the thread before the members and the two script bases that it uses are destroyed.
LoopbackServer::~LoopbackServer() { _network->Stop(); }

}  // namespace qs
