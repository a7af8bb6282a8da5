/*
 * Keeps a connection status in step with the game's events. A drop is reported and handed to the
 * retry policy, which calls Reconnect when it is time; a recovery ends the retry and resets the
 * count. The two timestamps give the durations in the reports.
 */
#include "client/features/script_slots/connection/pellacor_connectivity_handler.h"

#include <utility>

#include "client/features/script_slots/bridge/pellacor_events.h"
#include "client/features/script_slots/bridge/pellacor_methods.h"
#include "client/features/script_slots/connection/pellacor_analytics_service.h"
#include "client/features/script_slots/pellacor_connection_retry_policy.h"

namespace qs::script_slots {

PellacorConnectivityHandler::PellacorConnectivityHandler(std::shared_ptr<IPellacorEvents> events,
                                                         std::shared_ptr<IPellacorMethods> methods,
                                                         std::shared_ptr<IPellacorConnectionRetryPolicy> retryPolicy,
                                                         std::shared_ptr<IPellacorAnalyticsService> analytics,
                                                         std::shared_ptr<IPellacorConnectionStatusListener> listener)
    : _events(std::move(events)),
      _methods(std::move(methods)),
      _retryPolicy(std::move(retryPolicy)),
      _analytics(std::move(analytics)) {
  // The callback owns the listener, which therefore lives at least until it is unbound in Dispose.
  _connectionStatus.Bind(
      Callback<PellacorConnectionStatus>([listener = std::move(listener)](PellacorConnectionStatus status) {
        listener->OnConnectionStatusChanged(status);
      }));
  _events->ConnectionRecovered += {this, &PellacorConnectivityHandler::OnConnectionRecovered};
  _events->ConnectionDropped += {this, &PellacorConnectivityHandler::OnConnectionDropped};
  _events->Loaded += {this, &PellacorConnectivityHandler::OnLoaded};
}

// The retry stops first, so that no reconnect follows. Unknown must be set before the unbinding,
// or the listeners would miss it.
void PellacorConnectivityHandler::Dispose() {
  _retryPolicy->Dispose();
  _connectionStatus.Set(PellacorConnectionStatus::Unknown);
  _connectionStatus.UnBindAll();
  Retire();
}

// Loading counts as a recovery, so the first drop after it is measured from here.
void PellacorConnectivityHandler::OnLoaded(const LoadedPayload&) { _lastRecovery = DateTime::Now(); }

void PellacorConnectivityHandler::OnConnectionDropped() {
  ++_consecutiveDrops;
  _lastDrop = DateTime::Now();
  // Without this check, a drop before any connection would be measured from kMax and give a huge
  // negative time.
  const bool hasBeenConnected = _lastRecovery != DateTime::kMax;
  _analytics->LogConnectionDropped(_consecutiveDrops,
                                   hasBeenConnected ? (_lastDrop - _lastRecovery).TotalSeconds() : 0);

  // A refusal means that no attempts are left. Further drops while already Disconnected don't
  // change the status, so the listeners hear of it once.
  if (_retryPolicy->StartConnectionRetry({this, &PellacorConnectivityHandler::Reconnect})) {
    _connectionStatus.Set(PellacorConnectionStatus::Disconnected);
  } else {
    _connectionStatus.Set(PellacorConnectionStatus::TimeOut);
    _analytics->LogConnectionTimeout();
  }
}

void PellacorConnectivityHandler::Reconnect() { _methods->ReconnectSocket(); }

void PellacorConnectivityHandler::OnConnectionRecovered() {
  _consecutiveDrops = 0;
  _lastRecovery = DateTime::Now();
  _analytics->LogConnectionRecovered((_lastRecovery - _lastDrop).TotalSeconds());
  // This also gives the next drop its full number of attempts again.
  _retryPolicy->StopConnectionRetry();
  _connectionStatus.Set(PellacorConnectionStatus::Connected);
}

}  // namespace qs::script_slots
