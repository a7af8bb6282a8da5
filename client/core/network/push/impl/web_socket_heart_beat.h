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

// Closes a connection that has received nothing for twice the server's ping interval.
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
  std::weak_ptr<IWebSocketConnection> _webSocket;  // weak: must not keep the connection alive
  TimeSpan _timeoutThreshold;
  DateTime _lastMessageTime;
};

}  // namespace qs::network::push
