#include "base/enum_name.h"
#include "base/log/log.h"
#include "client/core/device/application_context.h"
#include "client/core/wiring/composition.h"
#include "client/core/wiring/installer.h"
#include "client/core/wiring/loading_order.h"
#include "client/features/marketing/impl/account_user.h"
#include "client/features/marketing/impl/analytics_collection_permission_provider.h"
#include "client/features/marketing/impl/app_instance_id_sender.h"
#include "client/features/marketing/impl/deep_link_provider.h"
#include "client/features/marketing/impl/deep_link_redirect_handler.h"
#include "client/features/marketing/impl/deep_link_redirect_model.h"
#include "client/features/marketing/impl/idfa_model.h"
#include "client/features/marketing/impl/intercom_configurator.h"
#include "client/features/marketing/impl/qs_notifications_service.h"
#include "client/gui/popups/handler_slot.h"

namespace qs::marketing {
namespace {

Task<> CheckIdfaStatus(IIdfaModel& idfa) {
  Log::Debug(nullptr, "AppTrackingStatus (IDFA) : {0}", idfa.AppTrackingStatus());
  if (!idfa.ShouldRequestIdfaOnStartup()) co_return;
  co_await idfa.RequestAppTrackingPermission();
  Log::Debug(nullptr, "Updated AppTrackingStatus (IDFA) : {0}", idfa.AppTrackingStatus());
}

// Binds the provider on every platform, because other features need one; without links it stays empty.
void BindDeepLinkProvider(Container& container) {
  const device::Platform platform = container.Get<device::IApplicationContext>().Platform();
  if (platform == device::Platform::Unknown || platform == device::Platform::Invalid) {
    Log::Warn(nullptr, "Invalid platform -> {0}", EnumName(platform));
  }
  BindModel<IDeepLinkProvider, DeepLinkProvider>(container);
}

const CompositionStep kSteps[] = {
    {"QsNotificationsService", BindAllInterfaces<QsNotificationsService>},
    {"IntercomUser", BindSingle<IntercomUser, AccountUser>},
    {"IntercomConfigurator", BindAllInterfaces<IntercomConfigurator>},
    {"AnalyticsCollectionPermissionProvider",
     BindSingle<IAnalyticsCollectionPermissionProvider, AnalyticsCollectionPermissionProvider>},
    {"AppInstanceIdSender", BindAllInterfaces<AppInstanceIdSender>},
    {"IdfaModel", BindModel<IIdfaModel, IdfaModel>},
    {"DeepLinkProvider", BindDeepLinkProvider},
    {"DeepLinkRedirectInstaller", BindModel<IDeepLinkRedirectModel, DeepLinkRedirectModel>},
};

const preloader::LoadingStep kLoadingSteps[] = {
    {"IdfaModel", preloader::With<IIdfaModel>(CheckIdfaStatus)},
};

const popups::HandlerSlot kHandlers[] = {
    {"DeepLinkRedirectHandler", popups::MakeHandler<DeepLinkRedirectHandler>},
};

}  // namespace
}  // namespace qs::marketing
