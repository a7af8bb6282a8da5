#pragma once

#include <memory>
#include <string>

#include "client/core/network/web_request_runner.h"

namespace qs {
class Bundle;
class Texture;
}  // namespace qs

namespace qs::network {

// Keeps the response body in memory.
class EngineWebRequestRunnerLegacy : public BaseEngineWebRequestRunner {
 public:
  EngineWebRequestRunnerLegacy(std::shared_ptr<const api::HttpRequest> request,
                               std::shared_ptr<TimeOutPolicy> timeOutPolicy,
                               EngineWebRequestResponseParser parser = &DefaultEngineWebRequestResponseParser)
      : BaseEngineWebRequestRunner(std::move(request), std::move(timeOutPolicy), parser) {}

 protected:
  Task<> RunWebRequest(CancellationToken cancellation) override;
  std::shared_ptr<api::Response> ConvertResponse(const WebAnswer& answer) override;
};

void ReadContent(const WebAnswer& answer, std::string& text);
// The result is null if the body is not an asset of that type.
void ReadContent(const WebAnswer& answer, std::shared_ptr<Bundle>& bundle);
void ReadContent(const WebAnswer& answer, std::shared_ptr<Texture>& texture);

// Converts the body to Content and returns it in an api::ResponseOf<Content>.
template <class Content>
class EngineWebRequestRunner final : public EngineWebRequestRunnerLegacy {
 public:
  using EngineWebRequestRunnerLegacy::EngineWebRequestRunnerLegacy;

 protected:
  std::shared_ptr<api::Response> ConvertResponse(const WebAnswer& answer) override {
    auto response = std::make_shared<api::ResponseOf<Content>>();
    ReadContent(answer, response->Body);
    return response;
  }
};

}  // namespace qs::network
