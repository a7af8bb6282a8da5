/*
 * Returns a copy of an error that carries a stack trace, a callback and a newly made id; the error
 * passed in is left unchanged.
 */
#include "client/gui/errors/impl/decorated_error_provider.h"

#include <utility>

#include "base/format.h"
#include "client/core/account/current_user_info_model.h"
#include "client/core/app/restart_manager.h"

namespace qs::errors {

Error DecoratedErrorProvider::DecorateError(const Error& error, Action callback, std::string stackTrace) {
  return error.CloneWithMetadata(std::move(stackTrace), NextId(), std::move(callback));
}

std::string DecoratedErrorProvider::NextId() {
  const DateTime now = DateTime::Now();
  // Account 42, no restarts, the first error, on 7 March at 09:05: 42-0-1-03070905.
  return Format("{0}-{1}-{2}-{3:00}{4:00}{5:00}{6:00}", _currentUserInfo.GameAccountId(),
                _restartManager.RestartAttempts(), ++_popupInstanceId, now.Month(), now.Day(), now.Hour(),
                now.Minute());
}

}  // namespace qs::errors
