#pragma once

#include <cstdint>
#include <memory>
#include <string>

#include "base/task.h"
#include "base/time.h"

namespace qs::localisation {

// What can be said to clients that don't reach the game's backend.
struct RemoteConfigData {
  bool MaintenanceEnabled = false;
  std::string MaintenanceMessage;
  std::int32_t MaintenanceRetryAfterSeconds = 30;
};
using IRemoteConfigData = const RemoteConfigData;

// Asked when the client could not start: perhaps the game is in maintenance.
class IRemoteConfigModel {
 public:
  virtual ~IRemoteConfigModel() = default;

  // Switched off, it never reports maintenance.
  bool RemoteConfigEnabled = true;

  // As last loaded; none when that failed.
  virtual std::shared_ptr<IRemoteConfigData> RemoteConfigData() const = 0;
  virtual bool IsMaintenanceEnabled() const = 0;
  // How long players wait before they try again, whoever told of the maintenance.
  virtual TimeSpan CoolDownPeriod() const = 0;
  // Never fails.
  virtual Task<> LoadRemoteConfig() = 0;
};

}  // namespace qs::localisation
