#pragma once

#include <memory>
#include <string>

#include "api/crm/forward.h"
#include "base/container.h"
#include "base/task.h"
#include "client/features/crm/crm_item.h"

namespace qs::analytics {
class IAnalyticsEventService;
}
namespace qs::api::crm {
class ICrmApi;
}
namespace qs::network {
class IDataRouterService;
}

namespace qs::crm {

// Tells the backend what happens to a CRM.
class CrmActionLog final : public Object {
 public:
  // What the player did. The backend may grant something in return; the player's record is then published.
  std::shared_ptr<IPromise<>> Log(std::string action, std::string offerId, const CrmClickData& data, std::string token);
  // What the client did. Goes to the analytics only.
  void LogEvent(std::string action, std::string offerId);

 private:
  Task<> Send(std::string action, std::string offerId, std::string data, std::string token);

  api::crm::ICrmApi& _api = Inject<api::crm::ICrmApi>();
  analytics::IAnalyticsEventService& _analytics = Inject<analytics::IAnalyticsEventService>();
  network::IDataRouterService& _dataRouter = Inject<network::IDataRouterService>();
};

}  // namespace qs::crm
