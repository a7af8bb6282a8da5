#include "base/enum_name.h"
#include "client/app/composition.h"
#include "client/app/impl/application_core_services_refresh_command.h"
#include "client/app/impl/application_model.h"
#include "client/app/impl/foreground_service.h"
#include "client/app/impl/network_reachability_service.h"
#include "client/app/impl/system_info_provider.h"
#include "client/app/installer.h"
#include "client/device/kit/time.h"
#include "client/monitoring/monitoring_services.h"
#include "client/monitoring/new_relic_service.h"
#include "engine/device/device.h"

namespace qs::app {
namespace {

using monitoring::INewRelicService;
using monitoring::NewRelicLogLevel;

void StartMonitoring(Container& container) {
  const auto& configuration = container.Get<IApplicationConfigurationStorage>();
  const DeviceFacts& facts = container.Get<IDevice>().Facts;
  auto& newRelic = container.Get<INewRelicService>();
  newRelic.SetInteractionsEnabled(false);
  newRelic.InteractionTracingEnabled = false;
  newRelic.NativeReportingEnabled = false;
  const bool isReleased = configuration.EnvironmentType == device::EnvironmentType::Production;
  newRelic.Start(configuration.NewRelicToken, facts.ProductName, facts.ApplicationVersion, facts.ApplicationVersion,
                 isReleased ? NewRelicLogLevel::WARNING : NewRelicLogLevel::VERBOSE);
  newRelic.SetAttribute("branch_name", configuration.BranchName);
  newRelic.SetAttribute("build_number", configuration.BuildNumber);
  newRelic.SetAttribute("environment_type", EnumName(configuration.EnvironmentType));
}

// Early, so that the monitoring hears of whatever fails while the client is put together.
void InstallVurServices(Container& container) {
  container.Instance(kit::TimeFactory::Create());
  monitoring::BindNewRelicService(container);
  StartMonitoring(container);
}

const CompositionStep kSteps[] = {
    {"VurServiceInstaller", InstallVurServices},
    {"ApplicationCoreServicesRefreshCommand",
     BindTransient<IApplicationCoreServicesRefreshCommand, ApplicationCoreServicesRefreshCommand>},
    {"SystemInfoProvider", [](Container& container) { container.Bind<SystemInfoProvider>(); }},
    {"ApplicationModel", BindModel<IApplicationModel, ApplicationModel>},
    {"NetworkReachabilityService", BindAllInterfaces<NetworkReachabilityService>},
    {"ForegroundService", BindModel<IForegroundService, ForegroundService>},
};

}  // namespace
}  // namespace qs::app
