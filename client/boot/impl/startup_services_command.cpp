#include "client/core/app/startup_services_command.h"

#include "client/core/wiring/composition.h"
#include "client/core/wiring/installer.h"
#include "client/features/marketing/app_tracking_service.h"
#include "client/features/marketing/facebook_mediator_service.h"

namespace qs::app {
namespace {

class StartupServicesCommand final : public Object, public IStartupServicesCommand {
 public:
  void Execute() override {
    if (_isInitialized) return;
    _appTracking.Initialise();
    _facebookMediator.Initialise();
    _isInitialized = true;
  }

 private:
  marketing::IAppTrackingService& _appTracking = Inject<marketing::IAppTrackingService>();
  marketing::IFacebookMediatorService& _facebookMediator = Inject<marketing::IFacebookMediatorService>();
  bool _isInitialized = false;
};

const CompositionStep kStartupServicesCommandStep(
    "StartupServicesCommand", BindWhereBound<BindTransient<IStartupServicesCommand, StartupServicesCommand>,
                                             marketing::IAppTrackingService, marketing::IFacebookMediatorService>);

}  // namespace
}  // namespace qs::app
