/*
 * Builds HTTP clients over given connections, and a default connection factory with logging,
 * time-outs and immediate retries.
 */
#include "client/core/network/http_client_factory.h"

#include "client/core/network/http_client.h"
#include "client/core/network/impl/default_retry_policy.h"

namespace qs::network {

std::shared_ptr<api::IHttpClient> HttpClientFactory::CreateOver(
    std::shared_ptr<EngineWebRequestConnectionFactory> connections) const {
  // Without an exception factory, HttpClient passes failures on untranslated.
  return Make<HttpClient>(std::move(connections), _serializer, nullptr);
}

std::shared_ptr<EngineWebRequestConnectionFactory> HttpClientFactory::CreateDefaultConnectionFactory(TimeSpan timeOut,
                                                                                                     int attemptCount) {
  auto monitor = Make<EngineLoggerRequestMonitor>();
  monitor->IsEnabled = true;
  // Both functions make a new policy at every call, so requests do not share one. The arguments
  // are captured by value because the functions outlive this call.
  return Make<EngineWebRequestConnectionFactory>(
      std::move(monitor), [timeOut](const api::HttpRequest&) { return std::make_shared<TimeOutPolicy>(timeOut); },
      [attemptCount](const api::HttpRequest&) { return Make<DefaultRetryPolicy>(attemptCount); });
}

}  // namespace qs::network
