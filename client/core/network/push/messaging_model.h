#pragma once

#include "base/event.h"

namespace qs::network::push {

class IMessagingService {
 public:
  virtual ~IMessagingService() = default;
  // Neither waits for the outcome. Without a configuration from the backend nothing connects.
  virtual void Connect() = 0;
  virtual void Disconnect() = 0;
};

// The application's hold on the main push channel.
class IMessagingModel : public IMessagingService {
 public:
  Event<bool> OnConnectedAndSubscribed;
  virtual bool IsConnectedAndSubscribed() const = 0;
};

}  // namespace qs::network::push
