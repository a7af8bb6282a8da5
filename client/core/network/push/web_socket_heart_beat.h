#pragma once

#include <memory>

#include "base/time.h"

namespace qs {
class IWebSocketConnection;
}

namespace qs::network::push {

// Watches an open connection, and closes it when the server seems to be gone.
class IWebSocketHeartBeat {
 public:
  virtual ~IWebSocketHeartBeat() = default;

  // Replaces the previously watched connection. The server is expected to ping within the interval.
  virtual void Start(const std::shared_ptr<IWebSocketConnection>& connection, TimeSpan pingInterval) = 0;
  // Safe to call when no connection is watched.
  virtual void Stop() = 0;
};

}  // namespace qs::network::push
