#pragma once

#include <exception>
#include <memory>

#include "base/event.h"
#include "client/features/script_slots/pellacor_connection_status_listener.h"

namespace qs::script_slots {

class IPellacorAnalyticsService;
class IPellacorEvents;
class PellacorConnectivityHandler;
struct ErrorPayload;

// Reports a game's errors. During loading, only a connection timeout: the loader handles the rest.
class PellacorErrorHandler final : public Object {
 public:
  PellacorErrorHandler(IPellacorEvents& events, std::shared_ptr<IPellacorAnalyticsService> analytics,
                       PellacorConnectivityHandler& connectivity);

  Event<std::exception_ptr> ErrorOccured;

  void Dispose() { Retire(); }

 private:
  void OnError(const ErrorPayload& error);
  void OnConnectionStatusChanged(PellacorConnectionStatus status);

  const std::shared_ptr<IPellacorAnalyticsService> _analytics;
  bool _isLoading = true;
};

}  // namespace qs::script_slots
