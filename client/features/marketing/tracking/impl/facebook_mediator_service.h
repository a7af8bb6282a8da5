#pragma once

#include "base/container.h"
#include "base/log/log.h"
#include "client/features/marketing/app_tracking_service.h"
#include "client/features/marketing/facebook_mediator_service.h"

namespace qs::marketing {

// The network's SDK for Android needs no permission, so this only logs what another system's would be told.
class FacebookMediatorService final : public Object, public IFacebookMediatorService {
 public:
  void Initialise() override {
    Apply(_appTracking.AppTrackingStatus());
    _appTracking.AppTrackingStatusUpdated += {this, &FacebookMediatorService::Apply};
  }

 private:
  void Apply(device::AppTrackingStatus status) {
    Log::Info(this, "Setting AdvertiserTracking status: {0}", device::IsTrackingPermissionGiven(status));
  }

  IAppTrackingService& _appTracking = Inject<IAppTrackingService>();
};

}  // namespace qs::marketing
