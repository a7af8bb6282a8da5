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

// The push server refused a request, or a text could not be sent to it.
class WebSocketClientException : public ExceptionOf<WebSocketClientException> {
  using ExceptionOf::ExceptionOf;
};

// Holds one connection to a push server, subscribed to the wanted channels. Once Connect was called it comes back by
// itself however it was lost, until Disconnect. Main thread only.
class IWebSocketClient : public IDisposable {
 public:
  Event<> StartConnecting;  // twice an attempt
  Event<> Connected;        // and subscribed to all wanted channels
  Event<> StartDisconnecting;
  Event<> Disconnected;
  Event<const std::string&> Subscribed;
  Event<const std::string&> UnSubscribed;
  // The connection failed, or a message could not be handled.
  Event<std::exception_ptr> InternalError;

  // The member of a message that names its event.
  std::string DataEventFieldName = "event";
  // For the answer to each request to the server.
  TimeSpan RequestTimeout = TimeSpan::FromSeconds(10);

  virtual IWebSocketDataListener& DataProvider() = 0;
  virtual int MaxReconnectAttempts() const = 0;  // -1: no limit
  virtual void SetMaxReconnectAttempts(int attempts) = 0;
  virtual push::LogLevel LogLevel() const = 0;
  virtual void SetLogLevel(push::LogLevel level) = 0;
  // What the server calls this connection.
  virtual const std::string& ClientId() const = 0;
  virtual bool IsConnected() const = 0;

  // Where the next Connect leads, and the channels that it subscribes to. "http" stands for "ws" there.
  virtual void Initialise(std::string url, std::optional<std::vector<std::string>> channels = {}) = 0;

  // Also adapts an open connection to what Initialise said. All who call it during an attempt get its outcome.
  virtual Task<> Connect() = 0;
  virtual Task<> Disconnect() = 0;

  // Throws InvalidOperationException unless connected. From then on the channel is a wanted one.
  virtual Task<> SubscribeToChannel(std::string channel) = 0;
  virtual Task<> UnsubscribeFromChannel(std::string channel) = 0;
};

class IWebSocketClientFactory {
 public:
  virtual ~IWebSocketClientFactory() = default;

  // Its DataProvider has handlers of its own.
  virtual std::shared_ptr<IWebSocketClient> Create() = 0;
  // Without delays of its own the client waits 5 seconds before it opens a lost connection again, then 10, 20, 40 and
  // always 80. Without a heartbeat of its own it closes a connection that was silent for two pings.
  virtual std::shared_ptr<IWebSocketClient> Create(std::shared_ptr<IWebSocketDataPublisher> dataPublisher,
                                                   std::shared_ptr<IReconnectDelayTime> delayTime = nullptr,
                                                   std::shared_ptr<IWebSocketHeartBeat> heartBeat = nullptr) = 0;
};

}  // namespace qs::network::push
