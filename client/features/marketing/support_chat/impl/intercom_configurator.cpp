#include "client/features/marketing/support_chat/impl/intercom_configurator.h"

#include "api/init/records.h"
#include "base/log/log.h"
#include "base/text.h"
#include "client/core/network/data_router.h"
#include "client/features/marketing/intercom_service.h"

namespace qs::marketing {

using api::init::IIntercomIoConfiguration;

void IntercomConfigurator::Initialize() {
  _dataRouter.Subscribe<IIntercomIoConfiguration>({this, &IntercomConfigurator::OnConfiguration});
}

// The next account may have no chat, and then no configuration arrives.
void IntercomConfigurator::Reset() { _service.Logout(); }

void IntercomConfigurator::OnConfiguration(const std::shared_ptr<IIntercomIoConfiguration>& configuration) {
  if (configuration && !Trim(configuration->UserId).empty()) {
    Log::Debug(this, "IntercomService - configuration is correct");
    return _service.Initialize(configuration->ApiKey, configuration->AppId, configuration->UserId);
  }
  Log::Debug(this, "IntercomService - Failed to initialize - {0}",
             configuration ? "there is no user id" : "configuration is null");
  _service.Logout();
}

}  // namespace qs::marketing
