/*
 * Translates the tracking status into a yes or no for analytics collection, by the same rule for
 * queries and for updates.
 */
#include "client/features/marketing/tracking/impl/analytics_collection_permission_provider.h"

#include "client/features/marketing/app_tracking_service.h"

namespace qs::marketing {

AnalyticsCollectionPermissionProvider::AnalyticsCollectionPermissionProvider() {
  _appTracking.AppTrackingStatusUpdated += {this, &AnalyticsCollectionPermissionProvider::OnStatusUpdated};
}

bool AnalyticsCollectionPermissionProvider::IsCollectionEnabled() const {
  // Asks anew each time and keeps no copy, so the answer is as current as the service's status.
  return device::IsTrackingPermissionGiven(_appTracking.AppTrackingStatus());
}

void AnalyticsCollectionPermissionProvider::OnStatusUpdated(device::AppTrackingStatus status) {
  OnPermissionChanged(device::IsTrackingPermissionGiven(status));
}

}  // namespace qs::marketing
