/*
 * Fetches one counter by its key: it obtains a bearer token, sends the request and parses the JSON
 * text of the response. Failures reach the caller as exceptions, and nothing is retried here.
 */
#include "client/features/slots/meta/impl/atomic_counters_api.h"

#include "api/meta/records.h"
#include "api/runtime/reader.h"
#include "client/core/network/web_request_exceptions.h"
#include "client/features/account/authentication_service.h"
#include "engine/net/url.h"

namespace qs::slots {

Task<std::shared_ptr<api::meta::ICounterResponseDto>> AtomicCountersApi::GetCounterValue(
    std::string key, CancellationToken cancellation) {
  constexpr int kUnauthorized = 401;

  const std::string token = co_await _authentication.GetToken(cancellation);
  const auto request = std::make_shared<api::HttpRequest>();
  // HostUrl must be set by now. The key is escaped so that special characters in it can't alter
  // the path.
  request->Url = HostUrl + "/counters/" + EscapeUrl(key);
  request->AddHeader("Authorization", "Bearer " + token);

  const auto connection = _connections.CreateNormalConnection(request);
  try {
    co_await connection->Start({}, cancellation);
  } catch (const network::WebRequestProtocolException& failure) {
    // A rejected token is dropped, so that the next call has to obtain another; this call still
    // fails.
    if (failure.ResponseCode == kUnauthorized) _authentication.ClearToken();
    throw;
  }

  auto counter = api::Read<api::meta::CounterResponseDto>(connection->Response()->TextBody.value_or(""));
  if (!counter) throw JsonException("The counter response is null");
  co_return counter;
}

}  // namespace qs::slots
