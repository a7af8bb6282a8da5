// The loading steps of the core services that every feature relies on.

#include "base/log/log.h"
#include "client/core/analytics/analytics_event_service.h"
#include "client/core/analytics/session_model.h"
#include "client/core/app/startup_services_command.h"
#include "client/core/debug/wistle_model.h"
#include "client/core/device/device_info_service.h"
#include "client/core/localisation/localisation_assets_model.h"
#include "client/core/network/push/messaging_model.h"
#include "client/core/wiring/loading_order.h"
#include "client/features/services/check_gdpr_status_command.h"
#include "client/features/services/idfa_model.h"

namespace qs::preloader {
namespace {

using analytics::IAnalyticsEventService;
using app::IStartupServicesCommand;
using debug::IWistleModel;
using device::IDeviceInfoService;
using localisation::ILocalisationAssetsModel;
using network::push::IMessagingService;

// The session model is fetched with Get, but the Wistle model with Find, and the measurement is
// skipped if Find returns nothing.
Task<> StartMeasurement(Container& container, ProgressSink) {
  const bool isFirst = container.Get<analytics::ISessionModel>().IsFirstSession();
  if (const auto wistle = container.Find<IWistleModel>()) {
    wistle->StartMeasurement(isFirst ? IWistleModel::kNewUserDescriptor : IWistleModel::kExistingUserDescriptor);
  }
  // There is nothing to wait for. The co_return makes this function a coroutine, so that it can
  // return a finished task.
  co_return;
}

// Not a coroutine: it hands back the command's own task, so waiting for this step means waiting
// for the command.
Task<> CheckGdprStatus(services::ICheckGdprStatusCommand& command) {
  Log::Debug(nullptr, "Request GDPR Consent");
  return command.Execute();
}

Task<> CheckIdfaStatus(services::IIdfaModel& idfa) {
  Log::Debug(nullptr, "AppTrackingStatus (IDFA) : {0}", idfa.AppTrackingStatus());
  // Without a due request the step ends here. Otherwise it lasts until the permission request
  // completes.
  if (!idfa.ShouldRequestIdfaOnStartup()) co_return;
  co_await idfa.RequestAppTrackingPermission();
  // The status is read again, because the request may have changed it.
  Log::Debug(nullptr, "Updated AppTrackingStatus (IDFA) : {0}", idfa.AppTrackingStatus());
}

// Pairs a name with the work to run. The work takes either the container, as StartMeasurement
// does, or a single service, which is passed to a member function, a lambda or a free function.
const LoadingStep kCoreLoadingStepsSteps[] = {
    {"AnalyticsEventService", With<IAnalyticsEventService>(&IAnalyticsEventService::Initialise)},
    {"WistleModel", StartMeasurement},
    {"MessagingService", With<IMessagingService>(&IMessagingService::Connect)},
    {"DeviceInfoService",
     With<IDeviceInfoService>([](IDeviceInfoService& service) { return service.SendDeviceInfo(); })},
    {"LocalisationAssetsModel",
     With<ILocalisationAssetsModel>([](ILocalisationAssetsModel& texts) { return texts.DownloadAssets(); })},
    {"CheckGdprStatusCommand", With<services::ICheckGdprStatusCommand>(CheckGdprStatus)},
    {"IdfaModel", With<services::IIdfaModel>(CheckIdfaStatus)},
    {"StartupServicesCommand", WithIfBound<IStartupServicesCommand>(&IStartupServicesCommand::Execute)},
};

}  // namespace
}  // namespace qs::preloader
