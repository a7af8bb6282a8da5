/*
 * Adds five named bindings to the composition. No code here reads the array: constructing its
 * elements during static initialisation is what makes the steps join.
 */
#include "client/app/composition.h"
#include "client/app/impl/application_core_services_refresh_command.h"
#include "client/app/impl/application_model.h"
#include "client/app/impl/foreground_service.h"
#include "client/app/impl/network_reachability_service.h"
#include "client/app/impl/system_info_provider.h"
#include "client/app/installer.h"

namespace qs::app {
namespace {

// SystemInfoProvider is bound under its own type, because its users inject the struct itself and
// not an interface.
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
