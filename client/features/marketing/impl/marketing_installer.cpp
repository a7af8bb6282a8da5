#include "base/log/log.h"
#include "client/core/wiring/composition.h"
#include "client/core/wiring/installer.h"
#include "client/core/wiring/loading_order.h"
#include "client/features/marketing/impl/account_user.h"
#include "client/features/marketing/impl/analytics_collection_permission_provider.h"
#include "client/features/marketing/impl/app_instance_id_sender.h"
#include "client/features/marketing/impl/idfa_model.h"
#include "client/features/marketing/impl/intercom_configurator.h"
#include "client/features/marketing/impl/iron_source_logger.h"
#include "client/features/marketing/impl/qs_notifications_service.h"

namespace qs::marketing {
namespace {

Task<> CheckIdfaStatus(IIdfaModel& idfa) {
  Log::Debug(nullptr, "AppTrackingStatus (IDFA) : {0}", idfa.AppTrackingStatus());
  if (!idfa.ShouldRequestIdfaOnStartup()) co_return;
  co_await idfa.RequestAppTrackingPermission();
  Log::Debug(nullptr, "Updated AppTrackingStatus (IDFA) : {0}", idfa.AppTrackingStatus());
}

const CompositionStep kSteps[] = {
    {"QsNotificationsService", BindAllInterfaces<QsNotificationsService>},
    {"IntercomUser", BindSingle<IntercomUser, AccountUser>},
    {"IntercomConfigurator", BindAllInterfaces<IntercomConfigurator>},
    {"AnalyticsCollectionPermissionProvider",
     BindSingle<IAnalyticsCollectionPermissionProvider, AnalyticsCollectionPermissionProvider>},
    {"AppInstanceIdSender", BindAllInterfaces<AppInstanceIdSender>},
    {"IdfaModel", BindModel<IIdfaModel, IdfaModel>},
    {"IronSourceLogger", BindAllInterfaces<IronSourceLogger>},
};

const preloader::LoadingStep kLoadingSteps[] = {
    {"IdfaModel", preloader::With<IIdfaModel>(CheckIdfaStatus)},
};

}  // namespace
}  // namespace qs::marketing
