#pragma once

#include "base/completion_source.h"
#include "client/core/network/push/impl/web_socket_message_router.h"
#include "client/core/network/push/impl/web_socket_reconnect_strategy.h"
#include "client/core/network/push/web_socket_client.h"
#include "client/core/network/push/web_socket_heart_beat.h"

namespace qs {
class IWebSocketConnectionFactory;
}

namespace qs::network::push {

struct ControlRequest;

// The server, the network or a listener (called synchronously in every step) can interrupt any running operation. So a
// connection attempt checks after each wait that it is still the current one, and an operation's state is cleared
// before its task is completed.
class WebSocketClient final : public Object, public IWebSocketClient {
 public:
  WebSocketClient(std::shared_ptr<IWebSocketConnectionFactory> connections,
                  std::shared_ptr<IWebSocketDataPublisher> dataPublisher,
                  std::shared_ptr<WebSocketReconnectStrategy> reconnectStrategy,
                  std::shared_ptr<IWebSocketHeartBeat> heartBeat, std::shared_ptr<WebSocketLogger> logger);

  IWebSocketDataListener& DataProvider() override;
  int MaxReconnectAttempts() const override { return _reconnectStrategy->MaxRetries; }
  void SetMaxReconnectAttempts(int attempts) override { _reconnectStrategy->MaxRetries = attempts; }
  push::LogLevel LogLevel() const override { return _logger->MinLogLevel; }
  void SetLogLevel(push::LogLevel level) override { _logger->MinLogLevel = level; }
  const std::string& ClientId() const override { return _clientId; }
  bool IsConnected() const override { return _isConnected; }

  void Initialise(std::string url, std::optional<std::vector<std::string>> channels) override;
  Task<> Connect() override;
  Task<> Disconnect() override;
  Task<> SubscribeToChannel(std::string channel) override;
  Task<> UnsubscribeFromChannel(std::string channel) override;
  void Dispose() override;

 private:
  using Level = push::LogLevel;

  // One connection attempt, shared by all callers that await it.
  using Attempt = std::shared_ptr<CompletionSource<>>;

  Task<> OpenConnection(Attempt attempt);
  Task<> Establish(Attempt attempt);
  Task<> EndFormerConnection();
  Task<> Handshake();
  Task<> CloseAfterFailure();
  void RequireCurrent(const Attempt& attempt) const;

  Task<> DisconnectInternal(bool disableRetry);
  void StopReconnecting();
  void StopConnectionActivity();
  void DisposeConnection();

  bool NeedsResubscription() const;
  Task<> ReSubscribeChannels();
  Task<> SubscribeToChannelInternal(std::string channel);
  Task<> UnsubscribeFromChannelInternal(std::string channel);

  Task<Json> SendRequest(ControlRequest request);
  Task<> FailUnlessSent(CompletionSource<Json> answer, std::string text);
  static Task<> FailWhenLate(CompletionSource<Json> answer, std::string request, TimeSpan timeout,
                             CancellationToken settled);
  Task<> Send(std::string text);

  void OnOpen();
  void OnClose();
  void OnError(const std::exception_ptr& failure);
  void OnMessage(const std::string& text);
  void Handle(const WebSocketMessageRouter::Message& message);
  void Publish(const Json& channelData);

  const std::shared_ptr<IWebSocketConnectionFactory> _wsConnectionFactory;
  const std::shared_ptr<IWebSocketDataPublisher> _dataPublisher;
  const std::shared_ptr<WebSocketReconnectStrategy> _reconnectStrategy;
  const std::shared_ptr<IWebSocketHeartBeat> _heartBeat;
  const std::shared_ptr<WebSocketLogger> _logger;
  WebSocketMessageRouter _messageRouter;

  std::string _webSocketUrl;
  std::optional<std::vector<std::string>> _channels;  // the channels to subscribe to
  std::vector<std::string> _subscribedChannels;       // confirmed by the server on this connection

  std::shared_ptr<IWebSocketConnection> _webSocket;
  Attempt _connectionSource;                                 // while an attempt runs
  std::optional<CompletionSource<>> _openConnectionSource;   // while the connection opens
  std::optional<CompletionSource<>> _closeConnectionSource;  // while the client closes the connection
  std::exception_ptr _socketFailure;                         // the error that is closing the connection
  std::string _clientId;
  TimeSpan _pingTimeout;
  int _requestId = 1;
  bool _isConnected = false;
  bool _isDisposed = false;
};

}  // namespace qs::network::push
