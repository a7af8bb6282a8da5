/*
 * Lists the steps that put the app-level services into the container, each with a name and a
 * function. Monitoring comes first and is started right away with the build's configuration and
 * device facts. Plain models and singletons use the binding templates, while the time manager and
 * the engine host have their own functions, because they are components on a scene object.
 */
#include "base/enum_name.h"
#include "client/core/app/application_configuration_storage.h"
#include "client/core/app/impl/ab_test_model.h"
#include "client/core/app/impl/alarm_scheduler.h"
#include "client/core/app/impl/feature_flags_model.h"
#include "client/core/app/impl/persistent_store_model.h"
#include "client/core/app/impl/server_time_provider.h"
#include "client/core/app/impl/settings_factory.h"
#include "client/core/app/impl/time_manager.h"
#include "client/core/app/impl/topbar_model.h"
#include "client/core/app/impl/ui_state_model.h"
#include "client/core/device/kit/time.h"
#include "client/core/monitoring/monitoring_services.h"
#include "client/core/monitoring/new_relic_service.h"
#include "client/core/utils/engine/engine_host.h"
#include "client/core/wiring/composition.h"
#include "client/core/wiring/installer.h"
#include "engine/device/device.h"
#include "engine/engine.h"
#include "engine/scene/scene.h"

namespace qs::app {
namespace {

using monitoring::INewRelicService;
using monitoring::NewRelicLogLevel;

// Needs the configuration storage, the device and the monitoring service to be in the container
// already.
void StartMonitoring(Container& container) {
  const auto& configuration = container.Get<ApplicationConfigurationStorage>();
  const DeviceFacts& facts = container.Get<IDevice>().Facts;
  auto& newRelic = container.Get<INewRelicService>();
  // These switches are set before Start, so they are in place when the service begins its work.
  newRelic.SetInteractionsEnabled(false);
  newRelic.InteractionTracingEnabled = false;
  newRelic.NativeReportingEnabled = false;
  // Production logs from WARNING up; every other environment type logs at VERBOSE.
  const bool isReleased = configuration.EnvironmentType == device::EnvironmentType::Production;
  newRelic.Start(configuration.NewRelicToken, facts.ProductName, facts.ApplicationVersion, facts.ApplicationVersion,
                 isReleased ? NewRelicLogLevel::WARNING : NewRelicLogLevel::VERBOSE);
  newRelic.SetAttribute("branch_name", configuration.BranchName);
  newRelic.SetAttribute("build_number", configuration.BuildNumber);
  newRelic.SetAttribute("environment_type", EnumName(configuration.EnvironmentType));
}

// Runs early, so that failures during the composition of the client reach the monitoring.
void InstallVurServices(Container& container) {
  container.Instance(kit::TimeFactory::Create());
  monitoring::BindNewRelicService(container);
  // Must follow the binding above, because it fetches INewRelicService from the container.
  StartMonitoring(container);
}

void BindTimeManager(Container& container) {
  GameObject& object = Engine::Current().GetScene().Create("TimeManager");
  // The instance stays reachable by its concrete type besides the interface, which BindEngineHost
  // relies on.
  container.Instance(Self(&object.Add<TimeManager>())).As<ITimeManager>();
}

// Shares the time manager's scene object, which lives as long as the client.
void BindEngineHost(Container& container) {
  // Asks for the concrete type, because the scene object is reached through the component's Owner.
  GameObject& object = container.Get<TimeManager>().Owner();
  container.Instance(Self(&object.Add<utils::EngineHost>())).As<utils::IEngineHost>();
}

// The order matters: "EngineHost" fetches the time manager and so must come after "TimeManager",
// and "VurServiceInstaller" must stay first to cover the steps that follow.
const CompositionStep kSteps[] = {
    {"VurServiceInstaller", InstallVurServices},
    {"ServerTimeProvider", BindModel<IServerTimeProvider, ServerTimeProvider>},
    {"ABTestModel", BindModel<IABTestModel, ABTestModel>},
    {"FeatureFlagsModel", BindModel<IFeatureFlagsModel, FeatureFlagsModel>},
    {"UIStateModel", BindModel<IUIStateModel, UIStateModel>},
    {"PersistentStoreModel", BindModel<IPersistentStoreModel, PersistentStoreModel>},
    {"AlarmScheduler", BindSingle<IAlarmScheduler, AlarmScheduler>},
    {"SettingsFactory", BindSingle<ISettingsFactory, SettingsFactory>},
    {"TimeManager", BindTimeManager},
    {"EngineHost", BindEngineHost},
    {"TopbarModel", BindModel<ITopbarModel, TopbarModel>},
};

}  // namespace
}  // namespace qs::app
