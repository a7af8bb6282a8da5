/*
 * Binds marketing services into the container and adds a loading step that settles app tracking.
 * The step logs the current status, and asks the player only if the model says that a request is
 * due at startup.
 */
#include "base/log/log.h"
#include "client/core/wiring/composition.h"
#include "client/core/wiring/installer.h"
#include "client/core/wiring/loading_order.h"
#include "client/features/marketing/impl/analytics_collection_permission_provider.h"
#include "client/features/marketing/impl/app_instance_id_sender.h"
#include "client/features/marketing/impl/idfa_model.h"

namespace qs::marketing {
namespace {

Task<> CheckIdfaStatus(IIdfaModel& idfa) {
  Log::Debug(nullptr, "AppTrackingStatus (IDFA) : {0}", idfa.AppTrackingStatus());
  if (!idfa.ShouldRequestIdfaOnStartup()) co_return;
  // The step completes only after the request has, so the status logged next is the one after the
  // player's answer.
  co_await idfa.RequestAppTrackingPermission();
  Log::Debug(nullptr, "Updated AppTrackingStatus (IDFA) : {0}", idfa.AppTrackingStatus());
}

const CompositionStep kSteps[] = {
    {"AnalyticsCollectionPermissionProvider",
     BindSingle<IAnalyticsCollectionPermissionProvider, AnalyticsCollectionPermissionProvider>},
    {"AppInstanceIdSender", BindAllInterfaces<AppInstanceIdSender>},
    {"IdfaModel", BindModel<IIdfaModel, IdfaModel>},
};

// Takes the model through its interface, so the check does not depend on the class bound above.
const preloader::LoadingStep kLoadingSteps[] = {
    {"IdfaModel", preloader::With<IIdfaModel>(CheckIdfaStatus)},
};

}  // namespace
}  // namespace qs::marketing
