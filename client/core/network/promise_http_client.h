#pragma once

#include <memory>

#include "api/runtime/http_client.h"
#include "base/container.h"
#include "base/promise_bridge.h"

namespace qs::network {

// For features that work with promises. Aborting the promise does not stop the request.
class PromiseHttpClient final : public Object {
 public:
  explicit PromiseHttpClient(std::shared_ptr<api::IHttpClient> client = InjectShared<api::IHttpClient>())
      : _client(std::move(client)) {}

  // Parses the response as Concrete and returns it as Abstract: Send<IMission, Mission>(request).
  template <class Abstract, class Concrete>
  std::shared_ptr<IPromise<std::shared_ptr<const Abstract>>> Send(std::shared_ptr<api::HttpRequest> request) {
    return ToPromise(As<Abstract>(_client->Send<Concrete>(std::move(request))));
  }
  std::shared_ptr<IPromise<>> Send(std::shared_ptr<api::HttpRequest> request) {
    return ToPromise(_client->Send(std::move(request)));
  }

 private:
  template <class Abstract, class Concrete>
  static Task<std::shared_ptr<const Abstract>> As(Task<std::shared_ptr<const Concrete>> answer) {
    co_return co_await std::move(answer);
  }

  const std::shared_ptr<api::IHttpClient> _client;
};

}  // namespace qs::network
