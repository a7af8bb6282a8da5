/*
 * Declares the command that initialises two marketing services once. Both are injected while the
 * command is constructed, so they must be bound by then, and it holds them as plain references.
 */
#pragma once

#include "base/container.h"
#include "client/core/app/startup_services_command.h"

namespace qs::marketing {
class IAppTrackingService;
class IFacebookMediatorService;
}  // namespace qs::marketing

namespace qs::app {

class StartupServicesCommand final : public Object, public IStartupServicesCommand {
 public:
  void Execute() override;

 private:
  marketing::IAppTrackingService& _appTracking = Inject<marketing::IAppTrackingService>();
  marketing::IFacebookMediatorService& _facebookMediator = Inject<marketing::IFacebookMediatorService>();
  bool _isInitialized = false;
};

}  // namespace qs::app
