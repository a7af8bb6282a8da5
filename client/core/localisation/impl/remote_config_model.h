/*
 * Keeps the result of the last remote configuration load and answers the maintenance queries from
 * it. The loading itself is left to the injected service.
 */
#pragma once

#include "client/core/localisation/impl/remote_config_service.h"

namespace qs::localisation {

class RemoteConfigModel final : public Model, public IRemoteConfigModel {
 public:
  using Interfaces = TypeList<IRemoteConfigModel>;

  std::shared_ptr<const localisation::RemoteConfigData> RemoteConfigData() const override { return _data; }
  bool IsMaintenanceEnabled() const override { return RemoteConfigEnabled && _data && _data->MaintenanceEnabled; }
  TimeSpan CoolDownPeriod() const override {
    // Without data the struct's default applies: 30 seconds.
    const localisation::RemoteConfigData known = _data ? *_data : localisation::RemoteConfigData();
    return TimeSpan::FromSeconds(known.MaintenanceRetryAfterSeconds);
  }
  // A failed load yields null, which replaces the data of an earlier success.
  Task<> LoadRemoteConfig() override { _data = co_await _service.LoadRemoteConfig(); }

 private:
  IRemoteConfigService& _service = Inject<IRemoteConfigService>();
  std::shared_ptr<const localisation::RemoteConfigData> _data;
};

}  // namespace qs::localisation
