#pragma once

#include <memory>

#include "base/cancellation.h"
#include "base/object.h"
#include "base/task.h"
#include "base/time.h"
#include "base/token_source_utils.h"
#include "client/core/network/push/impl/web_socket_logger.h"
#include "client/core/network/push/web_socket_heart_beat.h"

namespace qs::network::push {

// Closes a connection on which nothing has arrived for twice the time within which the server pings.
class WebSocketHeartBeat final : public Object, public IWebSocketHeartBeat {
 public:
  explicit WebSocketHeartBeat(std::shared_ptr<WebSocketLogger> logger) : _logger(std::move(logger)) {}

  void Start(const std::shared_ptr<IWebSocketConnection>& connection, TimeSpan pingInterval) override;
  void Stop() override;

 private:
  Task<> Watch(TimeSpan pingInterval, CancellationToken stopped);
  bool IsSilent() const;
  void OnMessage(const std::string& text);

  const std::shared_ptr<WebSocketLogger> _logger;
  TokenSourceUtils::Source _watch;
  std::weak_ptr<IWebSocketConnection> _webSocket;  // a connection that nobody else wants must go
  TimeSpan _timeoutThreshold;
  DateTime _lastMessageTime;
};

}  // namespace qs::network::push
