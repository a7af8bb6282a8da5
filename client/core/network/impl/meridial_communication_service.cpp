/*
 * Completes requests with a full URL and the API token before the HTTP client sends them. Whatever
 * the caller has already set is kept.
 */
#include "client/core/network/meridial_communication_service.h"

#include <algorithm>

#include "base/text.h"

namespace qs::network {
namespace {

template <class Matches>
bool Has(const std::optional<api::NameValues>& list, Matches matches) {
  // An absent list counts as one without a match.
  return list && std::ranges::any_of(*list, matches, &api::NameValue::Name);
}

std::string CompleteUrl(const std::string& baseUrl, const std::string& relativeUrl) {
  if (baseUrl.empty()) {
    throw ArgumentException("Base URL cannot be null when using relative URLs! (Parameter 'BaseUrl')");
  }
  if (relativeUrl.empty()) {
    throw ArgumentException("Url and RelativeUrl cannot be null at the same time! (Parameter 'RelativeUrl')");
  }
  // Nothing is put between the two parts, so a base ending in "/api" needs a relative URL with its
  // own slash: "/payments" gives "/api/payments".
  return baseUrl + relativeUrl;
}

}  // namespace

Task<> MeridialCommunicationService::Send(std::shared_ptr<api::HttpRequest> request, CancellationToken cancellation) {
  Complete(*request);
  co_await _httpClient.Send(request, cancellation);
}

void MeridialCommunicationService::Complete(api::HttpRequest& request) const {
  if (request.Url.empty()) request.Url = CompleteUrl(BaseUrl(), request.RelativeUrl);
  // This check also keeps a request object that is sent twice from getting a second token.
  if (Has(request.QueryParameters(), [](const std::string& name) { return name == kApiToken; })) return;
  request.AddQueryParameter(kApiToken, ApiToken());
}

void MeridialCommunicationService::AddJsonContentType(api::HttpRequest& request) {
  // HTTP header names ignore case, so a caller's "Content-Type" counts as well.
  const auto isContentType = [](const std::string& name) { return EqualsIgnoreCase(name, "content-type"); };
  if (!Has(request.Headers(), isContentType)) request.AddHeader("content-type", "application/json");
}

}  // namespace qs::network
