#pragma once

#include "base/event.h"

namespace qs::network::push {

class IMessagingService {
 public:
  virtual ~IMessagingService() = default;
  // Neither method waits for the result. Connect does nothing if the backend has not sent a configuration yet.
  virtual void Connect() = 0;
  virtual void Disconnect() = 0;
};

// Manages the application's main push channel.
class IMessagingModel : public IMessagingService {
 public:
  Event<bool> OnConnectedAndSubscribed;
  virtual bool IsConnectedAndSubscribed() const = 0;
};

}  // namespace qs::network::push
