#pragma once

#include "api/init/forward.h"
#include "base/container.h"
#include "client/core/network/data_router.h"
#include "client/core/network/http_client_configuration.h"
#include "client/core/wiring/model.h"

namespace qs::network {

class PingController;

// Pings the backend at the URL and interval given in the backend's settings.
class PingService final : public Model {
 public:
  // Sets a default ping URL: a retry waits for a successful ping, and the first requests precede the settings.
  void Initialize() override;
  void Reset() override;

 private:
  void OnSettings(const std::shared_ptr<api::init::ISettings>& settings);
  std::string DefaultPingUrl() const { return _configuration.BaseUrl() + "/ping"; }

  PingController& _pingController = Inject<PingController>();
  IDataRouterService& _dataRouterService = Inject<IDataRouterService>();
  HttpClientConfiguration& _configuration = Inject<HttpClientConfiguration>();
};

}  // namespace qs::network
