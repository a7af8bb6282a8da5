/*
 * Turns a failed start into the screen or error that fits it. OnStartApplicationFailed tests the
 * causes in a fixed order: maintenance, an outdated client, a blocked account, a refusal by the
 * backend, and finally a connection or general error. Errors end in ThrowError, which passes the
 * reporter a callback. That callback either restarts the client or resets the user first.
 */
#include "client/features/preloader/impl/start_failures.h"

#include "base/log/log.h"
#include "client/core/app/account_status_exception.h"
#include "client/core/app/restart_manager.h"
#include "client/core/errors/error_codes.h"
#include "client/core/errors/error_reporter.h"
#include "client/core/localisation/remote_config_model.h"
#include "client/core/network/version_required_exception.h"
#include "client/core/network/web_request_exceptions.h"
#include "client/core/wiring/loading_order.h"
#include "client/features/preloader/reset_user_command.h"
#include "client/gui/views/payload.h"
#include "client/gui/views/quellstar_view_manager.h"
#include "client/gui/views/view_definitions.h"

namespace qs::preloader {
namespace {

using errors::Error;
using views::ViewDefinitions;

constexpr errors::CataloguedError kUserIsDeletedError{"ERROR_USER_IS_DELETED_ERROR"};

}  // namespace

Task<> StartFailures::LoadRemoteConfig() { return _remoteConfig.LoadRemoteConfig(); }

void StartFailures::OnStartApplicationFailed(const std::exception_ptr& failure) {
  // Returns before the failure is logged or classified, so during maintenance its type makes no
  // difference.
  if (_remoteConfig.IsMaintenanceEnabled())
    return HandleMaintenanceMode(_remoteConfig.RemoteConfigData()->MaintenanceMessage);

  Log::Warn(this, "Application Start Failed\n{0}", failure);
  if (const auto* outdated = As<network::VersionRequiredException>(failure)) {
    return _viewManager.OpenView(ViewDefinitions::UpdateRequired, {.Payload = views::Payload(outdated->Versioning)});
  }
  // Spawned, because this function returns void and cannot wait for the notices.
  if (As<app::AccountStatusException>(failure)) return Spawn(HandleBlockedAccount(failure));
  if (const auto* refusal = As<network::ApiException>(failure)) return HandleApiError(*refusal, failure);
  const bool isOffline = As<network::WebRequestNetworkException>(failure);
  ThrowError(isOffline ? Error::ApplicationStartConnectionError : Error::ApplicationStart, failure);
}

void StartFailures::HandleApiError(const network::ApiException& refusal, const std::exception_ptr& failure) {
  // An unknown token resets the user only through the error's callback, whereas a failed
  // authentication resets and restarts at once, without an error. The default error restarts the
  // client but keeps the user.
  switch (refusal.ErrorCode) {
    case errors::ErrorCodes::MaintenanceModeResponseErrorCode:
      return HandleMaintenanceMode(refusal.Message());
    case network::MeridialError::UserWithGivenTokenNotFound:
      return ThrowError(kUserIsDeletedError, failure, {this, &StartFailures::ResetUserAndRestartApplication});
    case network::MeridialError::AuthenticationFailed:
      return ResetUserAndRestartApplication();
    default:
      return ThrowError(Error::ApplicationStart, failure);
  }
}

void StartFailures::HandleMaintenanceMode(std::string message) {
  _viewManager.OpenView(ViewDefinitions::MaintenanceModePopup, {.Payload = views::Payload(std::move(message))});
  _errorReporter.ReportNewRelicHandledException(Error::Maintenance(), errors::ErrorSeverity::Critical);
}

// A notice explains the block, and answering it restarts the client. If there is no notice, show an error, so that the
// player is not left with a stalled progress bar.
Task<> StartFailures::HandleBlockedAccount(std::exception_ptr failure) {
  // The filled notices run one after another. If they all complete, the original failure remains
  // and is shown as an error. If one throws, its exception takes the place of that failure.
  try {
    for (const auto& each : _order.PlayerNotices.Slots()) {
      if (each.IsFilled) co_await each.Value(_container, nullptr);
    }
  } catch (...) {
    failure = std::current_exception();
  }
  // A notice that ends in a cancellation leaves a cancellation in failure, so no error is shown on
  // top of it.
  if (!IsCancellation(failure)) ThrowError(Error::ApplicationStart, failure);
}

void StartFailures::ResetUserAndRestartApplication() {
  // The reset comes first, so that the restarted client does not find the old token.
  _resetUser.ResetUser();
  _restartManager.Restart();
}

void StartFailures::ThrowError(errors::CataloguedError error, const std::exception_ptr& failure) {
  ThrowError(error, failure, _restartManager.RestartAction());
}

void StartFailures::ThrowError(errors::CataloguedError error, const std::exception_ptr& failure, Action callback) {
  Log::Warn(this, "{0}", FullTextOf(failure));
  // The failure is attached to a clone, so each report carries its own cause.
  _errorReporter.Report(error().CloneWithException(failure), std::move(callback));
}

}  // namespace qs::preloader
