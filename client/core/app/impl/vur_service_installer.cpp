/*
 * Binds the time source and the monitoring service, then starts the monitoring and labels it with
 * the facts of this build. The order is fixed: StartMonitoring() gets the service from the
 * container, so it must be bound before. The configuration storage and the device have to be
 * available from the container by then too.
 */
#include "base/container.h"
#include "base/enum_name.h"
#include "client/core/app/application_configuration_storage.h"
#include "client/core/device/kit/time.h"
#include "client/core/monitoring/monitoring_services.h"
#include "client/core/monitoring/new_relic_service.h"
#include "client/core/wiring/composition.h"
#include "engine/device/device.h"

namespace qs::app {
namespace {

using monitoring::INewRelicService;
using monitoring::NewRelicLogLevel;

void StartMonitoring(Container& container) {
  const auto& configuration = container.Get<IApplicationConfigurationStorage>();
  const DeviceFacts& facts = container.Get<IDevice>().Facts;
  auto& newRelic = container.Get<INewRelicService>();
  // These switches are set ahead of Start(), so the service starts with interactions, their
  // tracing and native reporting already off.
  newRelic.SetInteractionsEnabled(false);
  newRelic.InteractionTracingEnabled = false;
  newRelic.NativeReportingEnabled = false;
  // Only the production environment counts as released, so every other environment type gets the
  // verbose log level.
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
  StartMonitoring(container);
}

// Nothing here calls InstallVurServices() directly. Constructing this object hands the function
// over as a composition step under the given name.
const CompositionStep kStep("VurServiceInstaller", InstallVurServices);

}  // namespace
}  // namespace qs::app
