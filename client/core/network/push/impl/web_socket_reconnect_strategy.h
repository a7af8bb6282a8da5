#pragma once

#include <memory>

#include "base/cancellation.h"
#include "base/object.h"
#include "base/task.h"
#include "base/token_source_utils.h"
#include "client/core/network/push/impl/web_socket_logger.h"

namespace qs {
class IDevice;
}

namespace qs::network::push {

class IReconnectDelayTime;
class IWebSocketClient;

// Reopens a lost connection once the device has a network. The delay grows with each failure to open it.
class WebSocketReconnectStrategy final : public Object {
 public:
  WebSocketReconnectStrategy(std::shared_ptr<IReconnectDelayTime> delayTime, std::shared_ptr<IDevice> device,
                             std::shared_ptr<WebSocketLogger> logger)
      : _delayTime(std::move(delayTime)), _device(std::move(device)), _logger(std::move(logger)) {}

  int MaxRetries = -1;   // -1: no limit
  bool Enabled = false;  // whether to reconnect after a close; checked by the caller of Start

  // Does nothing while a reconnect loop is running.
  void Start(std::weak_ptr<IWebSocketClient> client);
  void Stop();

 private:
  Task<> Run(std::weak_ptr<IWebSocketClient> client, CancellationToken stopped);
  Task<> RetryConnect(std::weak_ptr<IWebSocketClient> client, CancellationToken stopped);
  Task<> WaitForNetwork(CancellationToken stopped);

  const std::shared_ptr<IReconnectDelayTime> _delayTime;
  const std::shared_ptr<IDevice> _device;
  const std::shared_ptr<WebSocketLogger> _logger;
  TokenSourceUtils::Source _retry;  // set while a reconnect loop is running
};

}  // namespace qs::network::push
