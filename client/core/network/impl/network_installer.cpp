/*
 * Registers the network layer in the container through a table of named steps, each a function
 * that receives the container. Some steps bind types for injection, while those for the
 * connections, the shared HTTP client and the API factory build their objects at once and register
 * the instances. The connection factory gets a request monitor and two callbacks, which pick the
 * time-out and the retry policy from the request. An object built at once injects its
 * collaborators during construction, so these must be available when its step runs.
 */
#include <algorithm>
#include <memory>

#include "api/init/client.h"
#include "client/core/app/application_configuration_storage.h"
#include "client/core/network/account_in_use.h"
#include "client/core/network/acting_requests.h"
#include "client/core/network/api_factory.h"
#include "client/core/network/data_router.h"
#include "client/core/network/impl/meridial_exception_factory.h"
#include "client/core/network/impl/meridial_service.h"
#include "client/core/network/impl/ping_controller.h"
#include "client/core/network/impl/ping_service.h"
#include "client/core/network/impl/restart_aware_http_client.h"
#include "client/core/network/impl/retry_policy_with_reachability.h"
#include "client/core/network/impl/serializer_json_data_parser.h"
#include "client/core/network/impl/time_out_policy_factory.h"
#include "client/core/network/meridial_communication_service.h"
#include "client/core/network/promise_http_client.h"
#include "client/core/utils/timing/time.h"
#include "client/core/wiring/composition.h"
#include "client/core/wiring/installer.h"

namespace qs::network {
namespace {

// The setting is read once, while the connections are bound, so a later change of
// DebugConsoleEnabled does not replace the monitor.
std::shared_ptr<IRequestMonitor> MakeMonitor(Container& container) {
  if (!container.Get<app::ApplicationConfigurationStorage>().DebugConsoleEnabled) return Make<EmptyRequestMonitor>();
  const auto monitor = Make<EngineLoggerRequestMonitor>();
  monitor->IsEnabled = true;
  return monitor;
}

// Builds a new policy for each call, because a policy counts its attempts and remembers the
// account it was created for. A route in NeverRepeated() must equal the whole RelativeUrl, and
// gets a limit of one attempt. Other requests get 2 retries, which the constructor turns into an
// AttemptCount of 3, the first attempt included.
std::shared_ptr<RetryPolicyBase> RetriesOf(Container& container, const api::HttpRequest& request) {
  if (std::ranges::count(NeverRepeated(), request.RelativeUrl) > 0) return Make<RetryPolicyBase>(1);
  return container.Create<RetryPolicyWithReachability>(ExponentialEscalationStrategy(1, 3),
                                                       ExponentialEscalationStrategy(9, 3), 2);
}

// Almost every request of the application goes through these connections, with its own retries and time-outs.
void BindConnections(Container& container) {
  const auto monitor = MakeMonitor(container);
  // TimeSpan counts ticks, so seconds are multiplied by kTicksPerSecond. Without the factor, 45
  // would mean 45 ticks.
  const auto timeOuts = container.Create<TimeOutPolicyFactory>(
      TimeSpan(NetworkingConstants::DefaultTimeOutInSeconds * TimeSpan::kTicksPerSecond));
  timeOuts->AddCustomTimeOutPolicy({"api/rewards/collect", TimeSpan(45 * TimeSpan::kTicksPerSecond)});

  // The first callback copies the timeOuts pointer, since the local variable ends with this
  // function. The second holds only a reference, so the container must outlive the factory.
  container.Instance(Make<EngineWebRequestConnectionFactory>(
      monitor, [timeOuts](const api::HttpRequest& request) { return timeOuts->GetTimeOutPolicy(request); },
      [&container](const api::HttpRequest& request) { return RetriesOf(container, request); }));
  // Registers the same monitor that the factory was given, so that whoever injects it reaches the
  // one in use.
  container.Instance(monitor);
}

void BindMeridialServices(Container& container) {
  BindSingle<IMeridialService, MeridialService>(container);
  BindSingle<api::init::IInitialisationApi, api::init::InitialisationApi>(container);
  BindSingle<IExceptionFactory, MeridialExceptionFactory>(container);
  BindSingle<IJsonSerializer, SerializerJsonDataParser>(container);
  container.Bind<MeridialCommunicationService>();
}

// Created eagerly, because it must hear of CommandsEnded before the others. They then remove what its callers do when
// their requests are cancelled, such as showing an error.
void BindHttpClient(Container& container) {
  // Registered first, because the client below injects AccountInUse in a field initialiser.
  container.Instance(container.Create<AccountInUse>());
  container.Instance(container.Create<RestartAwareHttpClient>()).As<api::IHttpClient, IMissedResponses, IResettable>();
}

// Created eagerly, because it must receive the init data even if nothing injects it.
void BindApiFactory(Container& container) {
  container.Instance(container.Create<ApiFactory>()).As<IApiEndpointProvider>();
}

const CompositionStep kSteps[] = {
    {"NetworkingInitialiser", BindConnections},
    {"DataRouterService", BindSingle<IDataRouterService, DataRouterService>},
    {"MeridialServiceInstaller", BindMeridialServices},
    {"HttpClientFactory", [](Container& container) { container.Bind<HttpClientFactory>(); }},
    {"HttpClient", BindHttpClient},
    {"PromiseHttpClient", [](Container& container) { container.Bind<PromiseHttpClient>(); }},
    {"Time", BindSingle<utils::ITime, utils::Time>},
    {"HttpClientConfiguration", BindSingle<api::IReadableHttpClientConfiguration, HttpClientConfiguration>},
    {"ApiFactory", BindApiFactory},
    {"PingController", BindAllInterfaces<PingController>},
    {"PingService", [](Container& container) { container.Bind<PingService>().As<IInitialisable, IResettable>(); }},
};

}  // namespace
}  // namespace qs::network
