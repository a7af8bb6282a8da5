/*
 * Stands in for the network, the configuration and the token source in API tests. Both send
 * methods keep the request and complete at once, so a test can inspect it as soon as the call
 * returns. A typed call also parses the prepared text into the answer type.
 */
#pragma once

#include <memory>
#include <string>

#include "api/runtime/http_client.h"
#include "base/completion_source.h"

namespace qs::api {

// Records the last request and responds with a fixed body.
class ScriptedClient final : public IHttpClient {
 public:
  using IHttpClient::Send;
  // Leaves Token untouched, so a test can only check the token after a call that has an answer.
  Task<> Send(std::shared_ptr<HttpRequest> request, CancellationToken cancellation) override {
    Sent = request;
    return Task<>::FromResult();
  }
  Task<std::shared_ptr<const void>> SendFor(AnswerType type, std::shared_ptr<HttpRequest> request,
                                            CancellationToken cancellation) override {
    Sent = request;
    Token = cancellation;
    return Task<std::shared_ptr<const void>>::FromResult(type.Read(Answer));
  }

  std::shared_ptr<HttpRequest> Sent;
  CancellationToken Token;
  std::string Answer = "{}";
};

struct Configuration final : IReadableHttpClientConfiguration {
  std::string BaseUrl() const override { return "http://host/api"; }
  std::string GetApiKey(const std::string& keyName) const override { return keyName == "api_token" ? Key : ""; }
  std::string AccessToken() const override { return ""; }
  std::string Key = "secret";
};

struct Authenticator final : IBearerAuthenticator {
  // The task stays pending until a test completes Source.
  Task<std::string> GetToken(CancellationToken) override { return Source.GetTask(); }
  CompletionSource<std::string> Source;
};

}  // namespace qs::api
