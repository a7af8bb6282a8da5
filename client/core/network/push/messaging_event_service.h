#pragma once

#include <string>

#include "base/cancellation.h"
#include "base/task.h"

namespace qs::network::push {

// Lets features subscribe to more channels on the main push connection.
class IMessagingEventService {
 public:
  virtual ~IMessagingEventService() = default;

  virtual bool IsConnected() const = 0;
  // Throws InvalidOperationException unless connected. The token has no effect.
  virtual Task<> SubscribeToChannel(std::string channel, CancellationToken token = {}) = 0;
};

}  // namespace qs::network::push
