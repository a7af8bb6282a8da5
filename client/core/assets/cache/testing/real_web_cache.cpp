/*
 * Sets up the connection factory with a time-out, a single attempt and an empty monitor, then
 * binds the web cache.
 */
#include "client/core/assets/cache/testing/real_web_cache.h"

#include "base/container.h"
#include "client/core/assets/cache/impl/web_cache_bindings.h"
#include "client/core/network/web_request_connection_factory.h"

namespace qs::assets {

void BindRealWebCache(Container& container) {
  using namespace network;
  const TimeSpan timeOut = TimeSpan::FromSeconds(NetworkingConstants::DefaultTimeOutInSeconds);
  // The time-out is captured by value because the factory keeps the lambda after this function
  // returns.
  container.Instance(Make<EngineWebRequestConnectionFactory>(
      Make<EmptyRequestMonitor>(),
      [timeOut](const api::HttpRequest&) { return std::make_shared<TimeOutPolicy>(timeOut); },
      [](const api::HttpRequest&) { return Make<RetryPolicyBase>(1); }));
  BindWebCache(container);
}

}  // namespace qs::assets
