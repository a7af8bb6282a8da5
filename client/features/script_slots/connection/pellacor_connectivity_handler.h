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
struct LoadedPayload;

// Follows the game's connection to its server, and lets the game reconnect when it is lost.
class PellacorConnectivityHandler final : public Object {
 public:
  // Tells the listener the first status at once.
  PellacorConnectivityHandler(std::shared_ptr<IPellacorEvents> events, std::shared_ptr<IPellacorMethods> methods,
                              std::shared_ptr<IPellacorConnectionRetryPolicy> retryPolicy,
                              std::shared_ptr<IPellacorAnalyticsService> analytics,
                              std::shared_ptr<IPellacorConnectionStatusListener> listener);

  bindings::IBindableProperty<PellacorConnectionStatus>& ConnectionStatus() { return _connectionStatus; }
  // Stops waiting for the network. The listeners get Unknown as the last status.
  void Dispose();

 private:
  void OnLoaded(const LoadedPayload&);
  void OnConnectionDropped();
  void OnConnectionRecovered();
  void Reconnect();

  const std::shared_ptr<IPellacorEvents> _events;
  const std::shared_ptr<IPellacorMethods> _methods;
  const std::shared_ptr<IPellacorConnectionRetryPolicy> _retryPolicy;
  const std::shared_ptr<IPellacorAnalyticsService> _analytics;
  bindings::BindableProperty<PellacorConnectionStatus> _connectionStatus{PellacorConnectionStatus::Connected};
  DateTime _lastRecovery = DateTime::kMax;  // kMax means never
  DateTime _lastDrop = DateTime::kMin;
  int _consecutiveDrops = 0;
};

}  // namespace qs::script_slots
