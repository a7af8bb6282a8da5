#pragma once

#include <memory>
#include <string>

#include "api/runtime/http_client.h"
#include "api/runtime/writer.h"
#include "base/container.h"
#include "client/core/network/http_client_configuration.h"

namespace qs::network {

// Sends main-backend requests that have no generated client. Adds the base URL and the player's token if they are
// missing.
class MeridialCommunicationService final : public Object {
 public:
  // The same as that of the generated clients.
  std::string ApiToken() const { return _configuration.GetApiKey(kApiToken); }
  void SetApiToken(std::string token) { _configuration.AddApiKey(kApiToken, std::move(token)); }
  std::string BaseUrl() const { return _configuration.BaseUrl(); }
  void SetBaseUrl(std::string baseUrl) { _configuration.SetBaseUrl(std::move(baseUrl)); }

  template <class T>
  Task<std::shared_ptr<const T>> Send(std::shared_ptr<api::HttpRequest> request, CancellationToken cancellation = {}) {
    Complete(*request);
    co_return co_await _httpClient.Send<T>(request, cancellation);
  }
  // With a record as its body.
  template <class T, class Body>
  Task<std::shared_ptr<const T>> Send(std::shared_ptr<api::HttpRequest> request, std::shared_ptr<const Body> body,
                                      CancellationToken cancellation = {}) {
    AddJsonContentType(*request);
    Complete(*request);
    request->Body = api::Write(*body);
    co_return co_await _httpClient.Send<T>(request, cancellation);
  }
  Task<> Send(std::shared_ptr<api::HttpRequest> request, CancellationToken cancellation = {});

 private:
  void Complete(api::HttpRequest& request) const;
  static void AddJsonContentType(api::HttpRequest& request);

  api::IHttpClient& _httpClient = Inject<api::IHttpClient>();
  HttpClientConfiguration& _configuration = Inject<HttpClientConfiguration>();
};

}  // namespace qs::network
