#pragma once

#include <string>

#include "base/container.h"
#include "base/json.h"
#include "client/core/wiring/model.h"

namespace qs::app {
class IRestartManager;
}
namespace qs::monitoring {
class INewRelicFunnelService;
}

namespace qs::marketing {

class IIronSource;

// Records each step of a rewarded ad in crash monitoring. A crash report shows how far the last ad had come, because
// ads run foreign code inside the client.
class AdEventAnalyticsModel final : public Model {
 public:
  using Interfaces = TypeList<>;

  void Initialize() override;

 private:
  void Record(const std::string& name, JsonObject payload = {});
  void OnRestarted();

  IIronSource& _sdk = Inject<IIronSource>();
  monitoring::INewRelicFunnelService& _monitoring = Inject<monitoring::INewRelicFunnelService>();
  app::IRestartManager& _restartManager = Inject<app::IRestartManager>();
};

}  // namespace qs::marketing
