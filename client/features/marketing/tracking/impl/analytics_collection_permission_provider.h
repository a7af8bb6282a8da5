/*
 * Declares the provider that derives the analytics permission from the tracking status, both on
 * request and whenever an update arrives.
 */
#pragma once

#include "base/container.h"
#include "client/core/device/app_tracking_status.h"
#include "client/features/marketing/tracking/analytics_collection_permission_provider.h"

namespace qs::marketing {

class IAppTrackingService;

// A player who denies tracking also denies analytics collection.
class AnalyticsCollectionPermissionProvider final : public Object, public IAnalyticsCollectionPermissionProvider {
 public:
  AnalyticsCollectionPermissionProvider();

  bool IsCollectionEnabled() const override;

 private:
  void OnStatusUpdated(device::AppTrackingStatus status);

  // Injected before the constructor's body runs, which already subscribes to it.
  IAppTrackingService& _appTracking = Inject<IAppTrackingService>();
};

}  // namespace qs::marketing
