#pragma once

#include <initializer_list>
#include <memory>
#include <string>

#include "api/runtime/http_client.h"
#include "base/container.h"
#include "base/object.h"

namespace qs::api {

// The base of all generated clients. They keep no state between calls and pass every failure to the caller.
class RestClient : public Object {
 public:
  // Defaults to the application's HTTP client and its main backend.
  explicit RestClient(std::shared_ptr<IHttpClient> client = InjectShared<IHttpClient>(),
                      std::shared_ptr<IReadableHttpClientConfiguration> configuration =
                          InjectShared<IReadableHttpClientConfiguration>())
      : _client(std::move(client)), _configuration(std::move(configuration)) {}

 protected:
  std::shared_ptr<HttpRequest> NewRequest(const char* method, std::string path,
                                          std::initializer_list<NameValue> pathParameters = {}) const;
  void AddApiToken(HttpRequest& request) const;
  IHttpClient& Client() const { return *_client; }

 private:
  std::shared_ptr<IHttpClient> _client;
  std::shared_ptr<IReadableHttpClientConfiguration> _configuration;
};

// A client for a backend that requires a bearer token.
class BearerClient : public RestClient {
 public:
  explicit BearerClient(std::shared_ptr<IHttpClient> client = InjectShared<IHttpClient>(),
                        std::shared_ptr<IReadableHttpClientConfiguration> configuration =
                            InjectShared<IReadableHttpClientConfiguration>(),
                        std::shared_ptr<IBearerAuthenticator> authenticator = InjectShared<IBearerAuthenticator>())
      : RestClient(std::move(client), std::move(configuration)), _authenticator(std::move(authenticator)) {}

 protected:
  template <class T>
  Task<std::shared_ptr<const T>> SendWithToken(std::shared_ptr<HttpRequest> request, CancellationToken cancellation) {
    co_await AddBearerToken(request, cancellation);
    co_return co_await Client().template Send<T>(request, cancellation);
  }
  Task<> SendWithToken(std::shared_ptr<HttpRequest> request, CancellationToken cancellation);

 private:
  Task<> AddBearerToken(std::shared_ptr<HttpRequest> request, CancellationToken cancellation);

  std::shared_ptr<IBearerAuthenticator> _authenticator;
};

}  // namespace qs::api
