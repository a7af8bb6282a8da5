#pragma once

#include <exception>
#include <string>

#include "base/container.h"
#include "base/task.h"
#include "client/core/errors/error.h"

namespace qs::app {
class IRestartManager;
}
namespace qs::errors {
class IErrorReporter;
}
namespace qs::localisation {
class IRemoteConfigModel;
}
namespace qs::network {
class ApiException;
}
namespace qs::views {
class IQuellstarViewManager;
}

namespace qs::preloader {

class IResetUserCommand;
struct LoadingOrder;

// Tells the player why the client cannot start, and offers a way to continue.
class StartFailures final : public Object {
 public:
  // Call before OnStartApplicationFailed: the remote config may report maintenance, which explains any backend failure.
  Task<> LoadRemoteConfig();
  void OnStartApplicationFailed(const std::exception_ptr& failure);

  // Dismissing the popup restarts the client.
  void ThrowError(errors::CataloguedError error, const std::exception_ptr& failure);

 private:
  void ThrowError(errors::CataloguedError error, const std::exception_ptr& failure, Action callback);
  void HandleApiError(const network::ApiException& refusal, const std::exception_ptr& failure);
  void HandleMaintenanceMode(std::string message);
  Task<> HandleBlockedAccount(std::exception_ptr failure);
  void ResetUserAndRestartApplication();

  Container& _container = Inject<Container>();
  const LoadingOrder& _order = Inject<LoadingOrder>();
  views::IQuellstarViewManager& _viewManager = Inject<views::IQuellstarViewManager>();
  localisation::IRemoteConfigModel& _remoteConfig = Inject<localisation::IRemoteConfigModel>();
  errors::IErrorReporter& _errorReporter = Inject<errors::IErrorReporter>();
  app::IRestartManager& _restartManager = Inject<app::IRestartManager>();
  IResetUserCommand& _resetUser = Inject<IResetUserCommand>();
};

}  // namespace qs::preloader
