#pragma once

#include <string>

#include "base/container.h"
#include "client/features/crm/mobile_payload_service.h"

namespace qs::api::crm {
class ICrmApi;
}
namespace qs::app {
class IServerTimeProvider;
}
namespace qs::network {
class AccountInUse;
class IDataRouterService;
}  // namespace qs::network

namespace qs::crm {

class ICrmService;

class MobilePayloadService final : public Object, public IMobilePayloadService {
 public:
  Task<> SendMobilePayload(OrderedMap<std::string, std::string> payload, CancellationToken token) override;

 private:
  api::crm::ICrmApi& _api = Inject<api::crm::ICrmApi>();
  app::IServerTimeProvider& _time = Inject<app::IServerTimeProvider>();
  network::AccountInUse& _account = Inject<network::AccountInUse>();
  network::IDataRouterService& _dataRouter = Inject<network::IDataRouterService>();
  ICrmService& _crms = Inject<ICrmService>();
};

}  // namespace qs::crm
