#pragma once

#include "api/init/forward.h"
#include "base/container.h"
#include "client/core/network/data_router.h"
#include "client/core/network/http_client_configuration.h"
#include "client/core/wiring/model.h"

namespace qs::network {

class PingController;

// Has the backend pinged where and as often as its settings say.
class PingService final : public Model {
 public:
  // Requests are retried once a ping came through, and the first ones go out before any settings have come.
  void Initialize() override;
  void Reset() override;
  void Dispose() override;

 private:
  void OnSettings(const std::shared_ptr<api::init::ISettings>& settings);
  std::string DefaultPingUrl() const { return _configuration.BaseUrl() + "/ping"; }

  PingController& _pingController = Inject<PingController>();
  IDataRouterService& _dataRouterService = Inject<IDataRouterService>();
  IHttpClientConfiguration& _configuration = Inject<IHttpClientConfiguration>();
};

}  // namespace qs::network
