/*
 * Binds the tracking classes to their interfaces and adds the permission check to the loading of
 * the game. kSteps names one binding step for each part, and kLoadingStep runs CheckIdfaStatus
 * with the IIdfaModel that one of these steps has bound.
 */
#include "base/log/log.h"
#include "client/core/wiring/composition.h"
#include "client/core/wiring/installer.h"
#include "client/core/wiring/loading_order.h"
#include "client/features/marketing/tracking/impl/analytics_collection_permission_provider.h"
#include "client/features/marketing/tracking/impl/app_instance_id_sender.h"
#include "client/features/marketing/tracking/impl/app_tracking_prompt.h"
#include "client/features/marketing/tracking/impl/app_tracking_service.h"
#include "client/features/marketing/tracking/impl/attribution_service.h"
#include "client/features/marketing/tracking/impl/attribution_tracker.h"
#include "client/features/marketing/tracking/impl/facebook_mediator_service.h"
#include "client/features/marketing/tracking/impl/firebase.h"
#include "client/features/marketing/tracking/impl/idfa_model.h"

namespace qs::marketing {
namespace {

void BindAppTracking(Container& container) {
  // The tests override this binding before they first fetch the service, because the service
  // injects its prompt when it is created.
  BindSingle<IAppTrackingPrompt, NoAppTrackingPrompt>(container);
  BindSingle<IAppTrackingService, AppTrackingService>(container);
}

// Ends at once if there is nothing to ask. Otherwise it waits for the request, and so for the
// player's answer if a prompt opens, before it logs the new status.
Task<> CheckIdfaStatus(IIdfaModel& idfa) {
  Log::Debug(nullptr, "AppTrackingStatus (IDFA) : {0}", idfa.AppTrackingStatus());
  if (!idfa.ShouldRequestIdfaOnStartup()) co_return;
  co_await idfa.RequestAppTrackingPermission();
  Log::Debug(nullptr, "Updated AppTrackingStatus (IDFA) : {0}", idfa.AppTrackingStatus());
}

// The tests pick steps by these names, so a renamed step must be renamed there too.
const CompositionStep kSteps[] = {
    {"AnalyticsCollectionPermissionProvider",
     BindSingle<IAnalyticsCollectionPermissionProvider, AnalyticsCollectionPermissionProvider>},
    {"AppInstanceIdSender", BindAllInterfaces<AppInstanceIdSender>},
    {"AppsFlyerTrackerFactory", BindSingle<AttributionTracker, AttributionTracker>},
    {"AppTrackingServiceInstaller", BindAppTracking},
    {"QuellstarAppsFlyerService", BindModel<IAttributionService, AttributionService>},
    {"Firebase", BindSingle<IFirebase, Firebase>},
    {"FacebookAdMediatorInstaller", BindSingle<IFacebookMediatorService, FacebookMediatorService>},
    {"IdfaModel", BindModel<IIdfaModel, IdfaModel>},
};

const preloader::LoadingStep kLoadingStep("IdfaModel", preloader::With<IIdfaModel>(CheckIdfaStatus));

}  // namespace
}  // namespace qs::marketing
