#pragma once

#include <memory>

#include "base/bindings/bindable_property.h"
#include "base/time.h"
#include "client/features/script_slots/pellacor_connection_status_listener.h"

namespace qs::script_slots {

class IPellacorAnalyticsService;
class IPellacorConnectionRetryPolicy;
class IPellacorEvents;
class IPellacorMethods;

// Follows the game's connection to its server, and lets the game reconnect when it is lost.
class PellacorConnectivityHandler final : public Object {
 public:
  PellacorConnectivityHandler(std::shared_ptr<IPellacorEvents> events, std::shared_ptr<IPellacorMethods> methods,
                              std::shared_ptr<IPellacorConnectionRetryPolicy> retryPolicy,
                              std::shared_ptr<IPellacorAnalyticsService> analytics,
                              std::shared_ptr<IPellacorConnectionStatusListener> listener);

  bindings::IBindableProperty<PellacorConnectionStatus>& ConnectionStatus() { return _connectionStatus; }
  void Dispose();

 private:
  const std::shared_ptr<IPellacorEvents> _events;
  const std::shared_ptr<IPellacorMethods> _methods;
  const std::shared_ptr<IPellacorConnectionRetryPolicy> _retryPolicy;
  const std::shared_ptr<IPellacorAnalyticsService> _analytics;
  bindings::BindableProperty<PellacorConnectionStatus> _connectionStatus{PellacorConnectionStatus::Connected};
};

}  // namespace qs::script_slots
