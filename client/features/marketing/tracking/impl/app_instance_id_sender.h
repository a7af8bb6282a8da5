#pragma once

#include <memory>
#include <string>

#include "api/init/forward.h"
#include "base/container.h"
#include "base/task.h"
#include "client/core/wiring/model.h"

namespace qs::analytics {
class IAnalyticsEventService;
}
namespace qs::network {
class IDataRouterService;
}

namespace qs::marketing {

class IFirebase;

// Sends the backend, once, the id that the platform's analytics use for this installation.
class AppInstanceIdSender final : public Model {
 public:
  using Interfaces = TypeList<>;

  void Initialize() override;

 private:
  void OnInitData(const std::shared_ptr<api::init::IInitData>& data);
  Task<> Send();

  IFirebase& _firebase = Inject<IFirebase>();
  analytics::IAnalyticsEventService& _analytics = Inject<analytics::IAnalyticsEventService>();
  network::IDataRouterService& _dataRouter = Inject<network::IDataRouterService>();
};

}  // namespace qs::marketing
