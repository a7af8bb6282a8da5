#pragma once

#include <memory>

#include "base/time.h"

namespace qs {
class IWebSocketConnection;
}

namespace qs::network::push {

// Watches an open connection, and closes it when it takes the server for gone.
class IWebSocketHeartBeat {
 public:
  virtual ~IWebSocketHeartBeat() = default;

  // Instead of the connection before. The server pings within the interval.
  virtual void Start(const std::shared_ptr<IWebSocketConnection>& connection, TimeSpan pingInterval) = 0;
  // Also while nothing is watched.
  virtual void Stop() = 0;
};

}  // namespace qs::network::push
