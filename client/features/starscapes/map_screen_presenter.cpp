/*
 * Reports a failed load with a restart action if the internet is reachable, and otherwise closes
 * the screen before it reports the error without one.
 */
#include "client/features/starscapes/map_screen_presenter.h"

#include "client/core/app/restart_manager.h"
#include "client/core/errors/error_catalogue.h"
#include "client/core/errors/error_reporter.h"
#include "client/core/network/network_reachability.h"

namespace qs::starscapes {

void BaseMapScreenPresenter::OnLoadFailed(const std::exception_ptr& failure) {
  // A cancelled load is no error, and a player who has left needs no message.
  if (HasPlayerLeft() || IsCancellation(failure)) return;
  const auto error = errors::Error::GenericError().CloneWithException(failure);
  if (_network.IsInternetReachable()) return _errors.Report(error, _restarts.RestartAction());
  CloseView();
  _errors.Report(error);
}

}  // namespace qs::starscapes
