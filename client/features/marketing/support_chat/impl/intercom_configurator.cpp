#include "client/features/marketing/support_chat/impl/intercom_configurator.h"

#include "api/init/records.h"
#include "base/log/log.h"
#include "base/text.h"
#include "client/core/network/data_router.h"
#include "client/features/marketing/intercom_service.h"
#include "engine/native/java_value.h"

namespace qs::marketing {

using api::init::IIntercomIoConfiguration;

void IntercomConfigurator::Initialize() {
  _dataRouter.Subscribe<IIntercomIoConfiguration>({this, &IntercomConfigurator::OnConfiguration});
}

// The next account may have no chat, and then no configuration arrives.
void IntercomConfigurator::Reset() { Apply(nullptr); }

void IntercomConfigurator::OnConfiguration(const std::shared_ptr<IIntercomIoConfiguration>& configuration) {
  if (configuration && !Trim(configuration->UserId).empty()) {
    Log::Debug(this, "IntercomService - configuration is correct");
    return Apply(configuration);
  }
  Log::Debug(this, "IntercomService - Failed to initialize - {0}",
             configuration ? "there is no user id" : "configuration is null");
  Apply(nullptr);
}

// A chat that is out of order must not keep the player from the game.
void IntercomConfigurator::Apply(const std::shared_ptr<IIntercomIoConfiguration>& configuration) {
  try {
    if (!configuration) return _service.Logout();
    _service.Initialize(configuration->ApiKey, configuration->AppId, configuration->UserId);
  } catch (const JavaException& failure) {
    Log::Warn(this, "The support chat has failed: {0}", failure.JavaClass);
  }
}

}  // namespace qs::marketing
