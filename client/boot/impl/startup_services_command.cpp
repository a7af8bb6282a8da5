/*
 * Initialises app tracking first and the Facebook mediator second; the flag is set last, so
 * completed runs are not repeated.
 */
#include "client/boot/impl/startup_services_command.h"

#include "client/features/marketing/app_tracking_service.h"
#include "client/features/marketing/facebook_mediator_service.h"

namespace qs::app {

void StartupServicesCommand::Execute() {
  if (_isInitialized) return;
  _appTracking.Initialise();
  _facebookMediator.Initialise();
  _isInitialized = true;
}

}  // namespace qs::app
