/*
 * Runs the push protocol over a web socket: open, handshake, channel subscriptions, then incoming
 * events that go to the data publisher. Connect starts one attempt, held in _connectionSource, and
 * coroutines compare their own attempt with that field to learn whether Disconnect or Dispose
 * ended it. Requests are matched to responses by id through the message router. _channels holds
 * the wanted channels and survives a lost connection, whereas _subscribedChannels holds what the
 * server confirmed on the current one. When a socket closes, OnClose clears its state and may
 * start the reconnect strategy.
 */
#include "client/core/network/push/impl/web_socket_client.h"

#include <algorithm>

#include "client/core/network/push/impl/control_request.h"
#include "client/core/network/push/web_socket_data_listener.h"
#include "client/core/network/secret_mask.h"
#include "engine/net/web_socket.h"
#include "engine/waits.h"

namespace qs::network::push {
namespace {

using Channels = std::vector<std::string>;

bool Contains(const Channels& channels, const std::string& channel) {
  return std::find(channels.begin(), channels.end(), channel) != channels.end();
}

// Returns the task's exception, or null on success.
Task<std::exception_ptr> FailureOf(Task<> task) {
  try {
    co_await std::move(task);
  } catch (...) {
    co_return std::current_exception();
  }
  co_return nullptr;
}

// For operations that must continue even if a listener throws. The exception is reported instead.
void Raise(const Event<>& event) {
  try {
    event();
  } catch (...) {
    Spawn(Task<>::FromFailure(std::current_exception()));
  }
}

// An empty wait is skipped, and the Try calls leave a wait alone that was completed elsewhere.
void End(const std::optional<CompletionSource<>>& wait, const std::exception_ptr& failure) {
  if (!wait) return;
  if (failure) {
    wait->TrySetException(failure);
  } else {
    wait->TrySetResult();
  }
}

}  // namespace

WebSocketClient::WebSocketClient(std::shared_ptr<IWebSocketConnectionFactory> connections,
                                 std::shared_ptr<IWebSocketDataPublisher> dataPublisher,
                                 std::shared_ptr<WebSocketReconnectStrategy> reconnectStrategy,
                                 std::shared_ptr<IWebSocketHeartBeat> heartBeat,
                                 std::shared_ptr<WebSocketLogger> logger)
    : _wsConnectionFactory(std::move(connections)),
      _dataPublisher(std::move(dataPublisher)),
      _reconnectStrategy(std::move(reconnectStrategy)),
      _heartBeat(std::move(heartBeat)),
      _logger(std::move(logger)) {}

IWebSocketDataListener& WebSocketClient::DataProvider() { return *_dataPublisher; }

// Stores the target without touching an open connection; the next Connect applies it.
void WebSocketClient::Initialise(std::string url, std::optional<Channels> channels) {
  if (url.empty()) throw ArgumentException("WebSocket URL cannot be null or empty.");
  // Replacing the first four letters covers both schemes: "http" becomes "ws" and "https" becomes
  // "wss".
  if (url.starts_with("http")) url.replace(0, 4, "ws");
  _webSocketUrl = std::move(url);
  _channels = std::move(channels);
}

Task<> WebSocketClient::Connect() {
  _logger->Log(Level::Debug, "Connect");
  if (_isDisposed) throw ObjectDisposedException("The push client was disposed.");
  // The socket can be read here because StopConnectionActivity clears _isConnected before
  // DisposeConnection empties _webSocket. A connection that is closing does not count as
  // connected.
  if (_isConnected && !_closeConnectionSource && _webSocket->Url() == _webSocketUrl) {
    _logger->Log(Level::Debug, "Connected to the same WebSocket URL. Checking if resubscription is needed.");
    if (NeedsResubscription()) {
      _logger->Log(Level::Debug, "Start resubscribing to new channels.");
      return ReSubscribeChannels();
    }
    _logger->Log(Level::Warning, "WebSocket is already connected");
    return Task<>::FromResult();
  }
  if (_webSocketUrl.empty()) {
    throw ArgumentException("Url is null of empty. Please set the server url before connecting.");
  }
  _logger->Log(Level::Debug, "_connectionSource is {0}, status: {1}", _connectionSource ? "set" : "",
               _connectionSource ? "Pending" : "");
  // Callers that arrive during an attempt share its task instead of opening a second socket.
  if (_connectionSource) return _connectionSource->GetTask();
  const auto attempt = std::make_shared<CompletionSource<>>();
  // The field is set before the coroutine starts, because Establish checks it. The local copy is
  // needed for the return, as the attempt may have ended and emptied the field by then.
  _connectionSource = attempt;
  Spawn(OpenConnection(attempt));
  return attempt->GetTask();
}

Task<> WebSocketClient::OpenConnection(Attempt attempt) {
  const std::exception_ptr failure = co_await FailureOf(Establish(attempt));
  // If the attempt is no longer current, Disconnect or Dispose has already dealt with the
  // connection.
  if (failure && _connectionSource == attempt) {
    _logger->Log(Level::Debug, "failed connect to WebSocket server: {0}", MessageOf(failure));
    co_await CloseAfterFailure();
  }
  // Checked again because closing above waits, and the attempt may have been ended meanwhile.
  if (_connectionSource != attempt) co_return;  // the code that ended the attempt notifies its callers
  // Emptied before the callers are notified, so one that calls Connect again gets a new attempt
  // and not this finished one.
  _connectionSource.reset();
  if (failure && !IsCancellation(failure)) {
    _logger->Log(Level::Error, "Failed to connect to WebSocket server: " + MessageOf(failure));
  }
  End(*attempt, failure);
}

Task<> WebSocketClient::Establish(Attempt attempt) {
  _logger->Log(Level::Debug, "start open web socket connection");
  StartConnecting();
  // Waiting lets other code run, so the attempt is checked again afterwards.
  co_await EndFormerConnection();
  RequireCurrent(attempt);

  // Ids start again with each connection: the handshake goes out with 1 and the next request with
  // 2.
  _requestId = 1;
  // A socket kept for the same URL already has its handlers. Adding them again would handle each
  // event twice.
  if (!_webSocket) {
    _webSocket = _wsConnectionFactory->Create(_webSocketUrl);
    _webSocket->OnOpen += {this, &WebSocketClient::OnOpen};
    _webSocket->OnClose += {this, &WebSocketClient::OnClose};
    _webSocket->OnMessage += {this, &WebSocketClient::OnMessage};
    _webSocket->OnError += {this, &WebSocketClient::OnError};
  }
  StartConnecting();
  // A StartConnecting listener may have called Disconnect, which disposes the socket and ends the
  // attempt. Going on would enable reconnecting again and use a null socket.
  RequireCurrent(attempt);
  // Closing the former connection switched this off. From here on, a lost socket leads to a retry.
  _reconnectStrategy->Enabled = true;
  _logger->Log(Level::Debug, "Open web socket connection");
  // The wait and its task must exist before Open, because OnOpen may arrive during that call and
  // empties the field.
  _openConnectionSource.emplace();
  const Task<> opened = _openConnectionSource->GetTask();
  _webSocket->Open();
  co_await opened;

  _logger->Log(Level::Debug, "connection opened, start handshake");
  // The handshake also sets _pingTimeout, which the heart beat below depends on.
  co_await Handshake();
  _logger->Log(Level::Debug, "handshake finished, start subscription");
  co_await ReSubscribeChannels();
  RequireCurrent(attempt);

  // Set after the channels are confirmed, so SubscribeToChannel throws while an attempt is still
  // running.
  _isConnected = true;
  _logger->Log(Level::Info, "Connection established with websocket server: " + AddressForLog(_webSocketUrl));
  // A time-out of zero means that the server sends no pings, so silence is not a failure.
  if (_pingTimeout > TimeSpan()) _heartBeat->Start(_webSocket, _pingTimeout);
  Connected();
}

void WebSocketClient::RequireCurrent(const Attempt& attempt) const {
  // Thrown as a cancellation, which OpenConnection does not log as an error.
  if (_connectionSource != attempt) throw OperationCancelledException();
}

// Closes the old connection if it is open. It is reused for the same URL, else disposed.
Task<> WebSocketClient::EndFormerConnection() {
  if (!_webSocket) co_return;
  const auto former = _webSocket;
  const bool leadsElsewhere = former->Url() != _webSocketUrl;
  if (former->IsAlive() && leadsElsewhere) {
    _logger->Log(Level::Warning, "WebSocket is already connected. Disconnecting before reconnecting.");
  }
  // A failure to close is ignored, since the old connection is being given up anyway.
  co_await FailureOf(DisconnectInternal(true));
  // The socket is compared again after the wait, because it may have been disposed or replaced in
  // the meantime.
  if (leadsElsewhere && _webSocket == former) DisposeConnection();
}

Task<> WebSocketClient::Handshake() {
  const Json answer = co_await SendRequest(ControlRequest::Handshake());
  if (!answer.IsObject()) throw WebSocketClientException("The server's handshake holds no data.");
  _clientId = answer["id"].Or("");
  // The value is in milliseconds: 20000 gives 20 seconds. Without one it is 0, and Establish
  // starts no heart beat.
  _pingTimeout = TimeSpan::FromMilliseconds(answer["pingTimeout"].Or(0));
}

// The reconnect strategy reopens the connection afterwards.
Task<> WebSocketClient::CloseAfterFailure() {
  if (!_webSocket || !_webSocket->IsAlive()) co_return;
  _logger->Log(Level::Debug, "start disconnecting");
  // Passing false keeps the strategy enabled, so OnClose can start a retry.
  const std::exception_ptr failure = co_await FailureOf(DisconnectInternal(false));
  if (failure) _logger->Log(Level::Debug, "disconnecting failed: {0}", MessageOf(failure));
  _logger->Log(Level::Debug, "finish disconnecting");
}

Task<> WebSocketClient::Disconnect() {
  // Comes first, so that the close that follows does not start a retry.
  StopReconnecting();
  // Emptying the field makes the running coroutine fail its next RequireCurrent.
  const auto attempt = std::exchange(_connectionSource, nullptr);
  Task<> closed = Task<>::FromResult();
  if (_isConnected) {
    closed = DisconnectInternal(true);
  } else {
    _logger->Log(Level::Warning, "WebSocket is not connected. Cannot disconnect.");
    // An unfinished attempt has no orderly close. Disposing the socket cancels whatever the
    // attempt is waiting for.
    if (attempt) DisposeConnection();
  }
  // Cancelled last, when the state is settled, because a caller may react by connecting again.
  if (attempt) attempt->TrySetCancelled();
  return closed;
}

Task<> WebSocketClient::DisconnectInternal(bool disableRetry) {
  // A second caller joins the close in progress and its disableRetry has no effect. Disconnect
  // therefore relies on StopReconnecting, which it calls beforehand.
  if (_closeConnectionSource) return _closeConnectionSource->GetTask();
  if (!_webSocket || _webSocket->GetState() == IWebSocketConnection::State::Closed) return Task<>::FromResult();
  // Kept in a local because a StartDisconnecting listener may empty _webSocket.
  const auto connection = _webSocket;
  const CompletionSource<> closed;
  // Copies of the source share one result. It is stored before Close, so OnClose finds it even if
  // it runs inside that call.
  _closeConnectionSource = closed;
  Raise(StartDisconnecting);
  _reconnectStrategy->Enabled = !disableRetry;
  _reconnectStrategy->Stop();
  _logger->Log(Level::Info, "Closing socket at " + AddressForLog(connection->Url()));
  connection->Close();
  return closed.GetTask();
}

void WebSocketClient::StopReconnecting() {
  // OnClose reads this flag before it starts a retry; Stop is for one that was started already.
  _reconnectStrategy->Enabled = false;
  _reconnectStrategy->Stop();
}

void WebSocketClient::StopConnectionActivity() {
  _isConnected = false;
  // Subscriptions end with the connection. _channels stays, so the next attempt subscribes to the
  // wanted ones again.
  _subscribedChannels.clear();
  _heartBeat->Stop();
}

void WebSocketClient::Dispose() {
  // The flag is set first, so a nested Dispose returns at once and Connect throws from here on.
  if (std::exchange(_isDisposed, true)) return;
  StopReconnecting();
  const auto attempt = std::exchange(_connectionSource, nullptr);
  DisposeConnection();
  if (attempt) attempt->TrySetCancelled();
}

void WebSocketClient::DisposeConnection() {
  _logger->Log(Level::Debug, "Disposing connection");
  StopConnectionActivity();
  // The waits and the socket leave their fields before anything is disposed or cancelled, so code
  // that runs in response sees no half-removed connection. Disconnected is not raised here.
  const auto opening = std::exchange(_openConnectionSource, std::nullopt);
  const auto closing = std::exchange(_closeConnectionSource, std::nullopt);
  if (const auto connection = std::exchange(_webSocket, nullptr)) connection->Dispose();
  _messageRouter.CancelAllRequests();
  if (opening) opening->TrySetCancelled();
  if (closing) closing->TrySetCancelled();
}

void WebSocketClient::OnOpen() {
  // Ends the wait in Establish, which then continues with the handshake.
  const auto opening = std::exchange(_openConnectionSource, std::nullopt);
  if (!opening) _logger->Log(Level::Error, "Connection opened, but  is null");
  End(opening, nullptr);
}

void WebSocketClient::OnClose() {
  _logger->Log(Level::Info, "Connection closed");
  // Taken out before the listeners run, because one of them may connect again and store new waits
  // in these fields.
  const auto opening = std::exchange(_openConnectionSource, std::nullopt);
  const auto closing = std::exchange(_closeConnectionSource, std::nullopt);
  // The error that OnError stored is passed to the waits and cleared, so it does not count against
  // a later close.
  const auto failure = std::exchange(_socketFailure, nullptr);
  StopConnectionActivity();
  Raise(Disconnected);
  // A Disconnected listener may have disposed the socket, and a requested disconnect has disabled
  // the strategy. Neither case may lead to a retry.
  if (_webSocket && _reconnectStrategy->Enabled) _reconnectStrategy->Start(Self(this));

  // Complete the pending tasks last, because their callers may connect again.
  _messageRouter.CancelAllRequests();
  End(opening, failure);
  End(closing, failure);
}

// OnClose follows and completes all pending tasks.
void WebSocketClient::OnError(const std::exception_ptr& failure) {
  _socketFailure = failure;
  _logger->Log(Level::Error, "Web Socket error received: " + MessageOf(failure));
  InternalError(failure);
}

void WebSocketClient::OnMessage(const std::string& text) {
  // Mask secrets: a payment message includes the player's record, which holds a token.
  if (_logger->MinLogLevel == Level::Debug) _logger->Log(Level::Debug, "Get message: " + MaskSecrets(text));
  // A malformed message or a failing handler is logged and reported here, and the connection stays
  // open for the next message.
  try {
    Handle(_messageRouter.GetMessage(text));
  } catch (...) {
    const std::exception_ptr failure = std::current_exception();
    _logger->Log(Level::Error, "An error occured: " + MessageOf(failure));
    InternalError(failure);
  }
}

void WebSocketClient::Handle(const WebSocketMessageRouter::Message& message) {
  if (std::holds_alternative<PingMessage>(message)) return Send("#2").Ignore();
  const auto* event = std::get_if<EventMessage>(&message);
  // Other messages need nothing more here; SendRequest waits for responses through the router.
  if (!event) return;
  if (event->Event == "#publish") return Publish(event->Data);
  _logger->Log(Level::Warning, "Unrecognized event type: " + event->Event + ". Skipping processing.");
}

void WebSocketClient::Publish(const Json& channelData) {
  static const std::string kNoEvent = "Can't get event name from message data";
  if (!channelData.IsObject()) throw ArgumentException(kNoEvent);
  const std::string channel = channelData["channel"].Or("");
  // A channel joins this list when the server's response arrives, so messages that come before it
  // are dropped as well.
  if (!Contains(_subscribedChannels, channel)) {
    _logger->Log(Level::Warning, "Received message for unsubscribed channel: " + channel);
    return;
  }
  // The event name is a member of the payload, and the payload is passed on whole, name included.
  const Json& payload = channelData["data"];
  std::string name;
  try {
    name = payload[DataEventFieldName].As<std::string>();
  } catch (const JsonException&) {
    throw ArgumentException(kNoEvent, std::current_exception());
  }
  _logger->Log(Level::Info, "Publish event: " + name);
  _dataPublisher->Publish(name, payload);
}

Task<> WebSocketClient::SubscribeToChannel(std::string channel) {
  if (!_isConnected) {
    throw InvalidOperationException("WebSocket is not connected. Please connect before subscribing to channels.");
  }
  if (!_channels) _channels.emplace();
  // Recorded before the request is sent, so a later connection subscribes to the channel even if
  // this request fails.
  if (!Contains(*_channels, channel)) _channels->push_back(channel);
  return SubscribeToChannelInternal(std::move(channel));
}

Task<> WebSocketClient::UnsubscribeFromChannel(std::string channel) {
  // Removed from the wanted list first, so a reconnect does not bring the channel back even if the
  // request fails.
  if (_channels) std::erase(*_channels, channel);
  return UnsubscribeFromChannelInternal(std::move(channel));
}

// Order counts too: wanted a, b against subscribed b, a gives true, but ReSubscribeChannels then
// sends no request.
bool WebSocketClient::NeedsResubscription() const { return !_channels || *_channels != _subscribedChannels; }

Task<> WebSocketClient::ReSubscribeChannels() {
  // Both lists are copied because they can change while a request is awaited. With a, b subscribed
  // and b, c wanted, a is unsubscribed, b is skipped and c is subscribed. The requests run one
  // after another, and a failure ends the loop.
  const Channels subscribed = _subscribedChannels;
  const std::optional<Channels> wanted = _channels;
  for (const std::string& channel : subscribed) {
    if (!wanted || !Contains(*wanted, channel)) co_await UnsubscribeFromChannelInternal(channel);
  }
  for (const std::string& channel : wanted.value_or(Channels())) co_await SubscribeToChannelInternal(channel);
}

Task<> WebSocketClient::SubscribeToChannelInternal(std::string channel) {
  if (Contains(_subscribedChannels, channel)) {
    _logger->Log(Level::Info, "Channel `" + channel + "` already subscribed! Skipping subscription.");
    co_return;
  }
  _logger->Log(Level::Info, "Subscribing to channel: " + channel);
  co_await SendRequest(ControlRequest::Subscribe(channel));
  // Checked again because another call may have subscribed to the same channel during the wait.
  if (!Contains(_subscribedChannels, channel)) _subscribedChannels.push_back(channel);
  Subscribed(channel);
}

Task<> WebSocketClient::UnsubscribeFromChannelInternal(std::string channel) {
  if (!Contains(_subscribedChannels, channel)) co_return;
  co_await SendRequest(ControlRequest::Unsubscribe(channel));
  // Erased after the server's response, so messages for the channel are still published until
  // then.
  std::erase(_subscribedChannels, channel);
  UnSubscribed(channel);
}

// Three outcomes compete to complete one source: the response, a failed send and the time-out. The
// first one wins, because the others use TrySetException.
Task<Json> WebSocketClient::SendRequest(ControlRequest request) {
  const int id = _requestId++;
  // Registered before sending, so that even an immediate response finds its request.
  const CompletionSource<Json> source = _messageRouter.AddAwaitRequest(id);
  const Task<Json> answer = source.GetTask();
  CancellationSource settled;
  FailWhenLate(source, request.TypeName, RequestTimeout, settled.Token()).Ignore();
  FailUnlessSent(source, request.ToText(id)).Ignore();
  // Waits for success or failure alike, so the clean-up below runs in both cases. Result then
  // returns the answer or throws its failure.
  co_await answer.Ended();
  settled.Cancel();
  _messageRouter.CancelRequest(id);  // still registered if the request timed out or was never sent
  co_return answer.Result();
}

Task<> WebSocketClient::FailUnlessSent(CompletionSource<Json> answer, std::string text) {
  // A failed send ends the request at once instead of leaving it to the time-out. A successful one
  // leaves the answer open.
  if (const auto failure = co_await FailureOf(Send(std::move(text)))) answer.TrySetException(failure);
}

Task<> WebSocketClient::FailWhenLate(CompletionSource<Json> answer, std::string request, TimeSpan timeout,
                                     CancellationToken settled) {
  // SendRequest cancels this delay once the answer is complete, so the time-out can no longer
  // change the result.
  co_await Delay(timeout, settled);
  const std::string text = LogText("Request {0} exceeded the timeout of {1} seconds.", request, timeout.TotalSeconds());
  answer.TrySetException(std::make_exception_ptr(TimeoutException(text)));
}

Task<> WebSocketClient::Send(std::string text) {
  _logger->Log(Level::Debug, "Send Message: " + text);
  // Thrown inside a coroutine, so the failure arrives through the task, where FailUnlessSent picks
  // it up.
  if (!_webSocket) throw InvalidOperationException("The SendAsync method is not available.");
  const std::exception_ptr failure = co_await FailureOf(_webSocket->Send(text));
  if (failure) throw WebSocketClientException("Failed to send message: " + text, failure);
}

}  // namespace qs::network::push
