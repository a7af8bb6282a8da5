#pragma once

#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "base/event.h"
#include "base/exception.h"
#include "base/task.h"
#include "base/time.h"
#include "client/core/network/push/log_level.h"
#include "client/core/wiring/model.h"

namespace qs::network::push {

class IReconnectDelayTime;
class IWebSocketDataListener;
class IWebSocketDataPublisher;
class IWebSocketHeartBeat;

// The push server refused a request, or a message could not be sent to it.
class WebSocketClientException : public ExceptionOf<WebSocketClientException> {
  using ExceptionOf::ExceptionOf;
};

// Holds one connection to a push server, subscribed to the requested channels. After Connect, it reconnects
// automatically whenever the connection is lost, until Disconnect. Main thread only.
class IWebSocketClient : public IDisposable {
 public:
  Event<> StartConnecting;  // raised twice per attempt
  Event<> Connected;        // raised once all requested channels are subscribed
  Event<> StartDisconnecting;
  Event<> Disconnected;
  Event<const std::string&> Subscribed;
  Event<const std::string&> UnSubscribed;
  // The connection failed, or a message could not be handled.
  Event<std::exception_ptr> InternalError;

  // The JSON member of a message that holds the event's name.
  std::string DataEventFieldName = "event";
  // How long to wait for the server's response to each request.
  TimeSpan RequestTimeout = TimeSpan::FromSeconds(10);

  virtual IWebSocketDataListener& DataProvider() = 0;
  virtual int MaxReconnectAttempts() const = 0;  // -1: no limit
  virtual void SetMaxReconnectAttempts(int attempts) = 0;
  virtual push::LogLevel LogLevel() const = 0;
  virtual void SetLogLevel(push::LogLevel level) = 0;
  // The server's id for this connection.
  virtual const std::string& ClientId() const = 0;
  virtual bool IsConnected() const = 0;

  // Sets the URL and the channels for the next Connect. A leading "http" in the URL is replaced by "ws".
  virtual void Initialise(std::string url, std::optional<std::vector<std::string>> channels = {}) = 0;

  // Also applies the last Initialise to an open connection. Callers during a running attempt share its result.
  virtual Task<> Connect() = 0;
  virtual Task<> Disconnect() = 0;

  // Throws InvalidOperationException unless connected. The channel is subscribed again after a reconnect.
  virtual Task<> SubscribeToChannel(std::string channel) = 0;
  virtual Task<> UnsubscribeFromChannel(std::string channel) = 0;
};

class IWebSocketClientFactory {
 public:
  virtual ~IWebSocketClientFactory() = default;

  // The client's DataProvider keeps its own handlers instead of using the data router.
  virtual std::shared_ptr<IWebSocketClient> Create() = 0;
  // By default the reconnect delays are 5, 10, 20, 40 and then always 80 seconds, and the heartbeat closes a connection
  // that has been silent for two ping intervals.
  virtual std::shared_ptr<IWebSocketClient> Create(std::shared_ptr<IWebSocketDataPublisher> dataPublisher,
                                                   std::shared_ptr<IReconnectDelayTime> delayTime = nullptr,
                                                   std::shared_ptr<IWebSocketHeartBeat> heartBeat = nullptr) = 0;
};

}  // namespace qs::network::push
