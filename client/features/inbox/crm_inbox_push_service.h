#pragma once

#include "client/core/network/push/log_level.h"

namespace qs::inbox {

// The push channel of the inbox.
class ICrmInboxPushService {
 public:
  virtual ~ICrmInboxPushService() = default;

  virtual network::push::LogLevel LogLevel() const = 0;
  virtual void SetLogLevel(network::push::LogLevel level) = 0;
  virtual bool IsSubscribed() const = 0;
};

}  // namespace qs::inbox
