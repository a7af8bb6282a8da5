/*
 * Derives the permission to collect analytics from the app tracking status. It keeps no copy of
 * the answer: a query reads the current status from the tracking service, and a status update is
 * converted and passed on to the subscribers. Both paths use the same conversion, so a given
 * status means the same in either.
 */
#include "client/features/marketing/analytics_collection_permission_provider.h"

#include "client/core/wiring/composition.h"
#include "client/core/wiring/installer.h"
#include "client/features/marketing/app_tracking_service.h"

namespace qs::marketing {
namespace {

// A player who denies tracking also denies analytics collection.
class AnalyticsCollectionPermissionProvider final : public Object, public IAnalyticsCollectionPermissionProvider {
 public:
  AnalyticsCollectionPermissionProvider() {
    _appTracking.AppTrackingStatusUpdated += {this, &AnalyticsCollectionPermissionProvider::OnStatusUpdated};
  }

  bool IsCollectionEnabled() const override {
    return device::IsTrackingPermissionGiven(_appTracking.AppTrackingStatus());
  }

 private:
  void OnStatusUpdated(device::AppTrackingStatus status) {
    OnPermissionChanged(device::IsTrackingPermissionGiven(status));
  }

  IAppTrackingService& _appTracking = Inject<IAppTrackingService>();
};

// The class injects the tracking service on construction, so its own binding is tied to that
// service being bound.
const CompositionStep kAnalyticsCollectionPermissionProviderStep(
    "AnalyticsCollectionPermissionProvider",
    BindWhereBound<BindSingle<IAnalyticsCollectionPermissionProvider, AnalyticsCollectionPermissionProvider>,
                   IAppTrackingService>);

}  // namespace
}  // namespace qs::marketing
