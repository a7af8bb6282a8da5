/*
 * Declares the service that loads the remote configuration and the interface through which the
 * model reaches it. A load runs the two private steps in turn: the first prepares the online
 * services, the second fetches and converts the values.
 */
#pragma once

#include <memory>

#include "base/container.h"
#include "client/core/app/application_configuration_storage.h"
#include "client/core/localisation/remote_config_model.h"
#include "client/core/wiring/model.h"

namespace qs {
class IOnlineServices;
}

namespace qs::localisation {

class IRemoteConfigService {
 public:
  virtual ~IRemoteConfigService() = default;
  // Logs a warning and returns null on any failure.
  virtual Task<std::shared_ptr<const RemoteConfigData>> LoadRemoteConfig() = 0;
};

class RemoteConfigService final : public Model, public IRemoteConfigService {
 public:
  using Interfaces = TypeList<IRemoteConfigService>;

  Task<std::shared_ptr<const RemoteConfigData>> LoadRemoteConfig() override;

 private:
  Task<> InitializeRemoteConfig();
  // Throws if the answer is not a JSON object; LoadRemoteConfig turns that into null.
  Task<std::shared_ptr<const RemoteConfigData>> FetchRemoteAttributes();

  app::ApplicationConfigurationStorage& _configuration = Inject<app::ApplicationConfigurationStorage>();
  IOnlineServices& _online = Inject<IOnlineServices>();
};

}  // namespace qs::localisation
