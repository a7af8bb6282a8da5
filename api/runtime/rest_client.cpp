#include "api/runtime/rest_client.h"

#include "api/runtime/header_names.h"

namespace qs::api {

std::shared_ptr<HttpRequest> RestClient::NewRequest(const char* method, std::string path,
                                                    std::initializer_list<NameValue> pathParameters) const {
  auto request = std::make_shared<HttpRequest>();
  request->Method = method;
  request->RelativeUrl = std::move(path);
  for (const NameValue& each : pathParameters) request->AddPathParameter(each.Name, each.Value);
  request->Url = _configuration->BaseUrl() + request->RelativeUrl;
  return request;
}

void RestClient::AddApiToken(HttpRequest& request) const {
  request.AddQueryParameter("api_token", _configuration->GetApiKey("api_token"));
}

Task<> BearerClient::SendWithToken(std::shared_ptr<HttpRequest> request, CancellationToken cancellation) {
  co_await AddBearerToken(request, cancellation);
  co_await Client().Send(request, cancellation);
}

Task<> BearerClient::AddBearerToken(std::shared_ptr<HttpRequest> request, CancellationToken cancellation) {
  const std::string token = co_await _authenticator->GetToken(cancellation);
  request->AddHeader(HeaderNames::Authorization, "Bearer " + token);
}

}  // namespace qs::api
