/*
 * Binds the services that follow the state of the application, its foreground and its network
 * through a list of named steps.
 */
#include "client/boot/impl/application_core_services_refresh_command.h"
#include "client/boot/impl/application_model.h"
#include "client/boot/impl/foreground_service.h"
#include "client/boot/impl/network_reachability_service.h"
#include "client/boot/impl/system_info_provider.h"
#include "client/core/wiring/composition.h"
#include "client/core/wiring/installer.h"

namespace qs::app {
namespace {

// ForegroundService injects the refresh command, and NetworkReachabilityService injects the
// application model and ICatchUp. All of these must be bound by the time the two are created.
const CompositionStep kSteps[] = {
    {"ApplicationCoreServicesRefreshCommand",
     BindTransient<IApplicationCoreServicesRefreshCommand, ApplicationCoreServicesRefreshCommand>},
    {"SystemInfoProvider", [](Container& container) { container.Bind<SystemInfoProvider>(); }},
    {"ApplicationModel", BindModel<IApplicationModel, ApplicationModel>},
    {"NetworkReachabilityService", BindAllInterfaces<NetworkReachabilityService>},
    {"ForegroundService", BindModel<IForegroundService, ForegroundService>},
};

}  // namespace
}  // namespace qs::app
