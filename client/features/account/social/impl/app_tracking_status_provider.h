/*
 * Passes the tracking status of the marketing service on to the social account code, without
 * keeping a copy.
 */
#pragma once

#include "base/container.h"
#include "client/features/account/social/native/social_account_client.h"
#include "client/features/marketing/app_tracking_service.h"

namespace qs::account {

class AppTrackingStatusProvider final : public Object, public IAppTrackingStatusProvider {
 public:
  AppTrackingStatusProvider() {
    // The event's argument is dropped and the status read again, so listeners get what
    // AppTrackingStatus() returns.
    _appTracking.AppTrackingStatusUpdated += {this, [this](auto) { AppTrackingStatusUpdated(AppTrackingStatus()); }};
  }
  device::AppTrackingStatus AppTrackingStatus() const override { return _appTracking.AppTrackingStatus(); }

 private:
  marketing::IAppTrackingService& _appTracking = Inject<marketing::IAppTrackingService>();
};

}  // namespace qs::account
