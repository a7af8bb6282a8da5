/*
 * Turns errors of the game and connection timeouts into exceptions raised through ErrorOccured.
 * The exception type tells listeners whether the game can go on.
 */
#include "client/features/script_slots/player/impl/pellacor_error_handler.h"

#include <utility>

#include "client/features/script_slots/bridge/pellacor_events.h"
#include "client/features/script_slots/bridge/pellacor_exception.h"
#include "client/features/script_slots/connection/pellacor_analytics_service.h"
#include "client/features/script_slots/connection/pellacor_connectivity_handler.h"

namespace qs::script_slots {

PellacorErrorHandler::PellacorErrorHandler(IPellacorEvents& events,
                                           std::shared_ptr<IPellacorAnalyticsService> analytics,
                                           PellacorConnectivityHandler& connectivity)
    : _analytics(std::move(analytics)) {
  events.Error += {this, &PellacorErrorHandler::OnError};
  // A failed load ends the loading phase too, since the payload is not looked at.
  events.Loaded += {this, [this](const LoadedPayload&) { _isLoading = false; }};
  connectivity.ConnectionStatus().Bind(
      Callback<PellacorConnectionStatus>(this, &PellacorErrorHandler::OnConnectionStatusChanged), false);
}

// The log call comes before the loading check, so a fatal error during loading is still logged
// though no event is raised. Wrapping each exception on its own keeps its concrete type for
// whoever rethrows it.
void PellacorErrorHandler::OnError(const ErrorPayload& error) {
  if (error.IsFatal) _analytics->LogError(error.Code);
  if (_isLoading) return;
  ErrorOccured(error.IsFatal ? std::make_exception_ptr(FatalPellacorException(error.Code, error.Message))
                             : std::make_exception_ptr(NonFatalPellacorException(error.Code, error.Message)));
}

// Does not look at _isLoading, so a timeout is raised as fatal in either phase. Other statuses are
// ignored here.
void PellacorErrorHandler::OnConnectionStatusChanged(PellacorConnectionStatus status) {
  if (status != PellacorConnectionStatus::TimeOut) return;
  ErrorOccured(
      std::make_exception_ptr(FatalPellacorException(PellacorErrorCodes::ConnectionTimeout, "Connection TimeOut")));
}

}  // namespace qs::script_slots
