/*
 * Declares the provider that gives an error its id, by which the recorded failure and the popup
 * can be matched.
 */
#pragma once

#include <cstdint>

#include "base/container.h"
#include "client/core/errors/decorated_error_provider.h"

namespace qs::app {
class IRestartManager;
}
namespace qs::account {
class ICurrentUserInfoModel;
}

namespace qs::errors {

class DecoratedErrorProvider final : public Object, public IDecoratedErrorProvider {
 public:
  Error DecorateError(const Error& error, Action callback, std::string stackTrace) override;

 private:
  // Each call uses up a number, also for errors that are reported without a popup.
  std::string NextId();

  account::ICurrentUserInfoModel& _currentUserInfo = Inject<account::ICurrentUserInfoModel>();
  app::IRestartManager& _restartManager = Inject<app::IRestartManager>();
  // Raised before use, so the first id contains 1.
  std::int64_t _popupInstanceId = 0;  // not reset by a soft restart
};

}  // namespace qs::errors
