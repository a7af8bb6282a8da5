#pragma once

#include <memory>
#include <string>
#include <string_view>

#include "api/runtime/http_request.h"
#include "api/runtime/reader.h"
#include "base/cancellation.h"
#include "base/task.h"
#include "base/type_key.h"

namespace qs::api {

// A type that a response can be read as.
struct AnswerType {
  TypeKey Type;
  std::shared_ptr<const void> (*Read)(std::string_view body);

  // For std::string, returns the body without parsing it.
  template <class T>
  static AnswerType Of() {
    return {TypeKey::Of<T>(), [](std::string_view body) -> std::shared_ptr<const void> {
              if constexpr (std::same_as<T, std::string>) {
                return std::make_shared<const std::string>(body);
              } else {
                return api::Read<T>(body);
              }
            }};
  }
};

class IHttpClient {
 public:
  virtual ~IHttpClient() = default;

  // Sends the request and parses the response: Send<init::InitData>(request).
  template <class T>
  Task<std::shared_ptr<const T>> Send(std::shared_ptr<HttpRequest> request, CancellationToken cancellation = {}) {
    return As<T>(SendFor(AnswerType::Of<T>(), std::move(request), std::move(cancellation)));
  }
  // Ignores the response body.
  virtual Task<> Send(std::shared_ptr<HttpRequest> request, CancellationToken cancellation = {}) = 0;

  virtual Task<std::shared_ptr<const void>> SendFor(AnswerType type, std::shared_ptr<HttpRequest> request,
                                                    CancellationToken cancellation) = 0;

 private:
  template <class T>
  static Task<std::shared_ptr<const T>> As(Task<std::shared_ptr<const void>> answer) {
    co_return std::static_pointer_cast<const T>(co_await std::move(answer));
  }
};

// The URL and credentials of one backend.
class IReadableHttpClientConfiguration {
 public:
  virtual ~IReadableHttpClientConfiguration() = default;
  virtual std::string BaseUrl() const = 0;
  // Returns an empty string if the key was never set.
  virtual std::string GetApiKey(const std::string& keyName) const = 0;
  virtual std::string AccessToken() const = 0;
};

class IBearerAuthenticator {
 public:
  virtual ~IBearerAuthenticator() = default;
  virtual Task<std::string> GetToken(CancellationToken cancellation) = 0;
};

}  // namespace qs::api
