#pragma once

#include <cstdint>
#include <memory>
#include <string>

#include "base/task.h"
#include "base/time.h"

namespace qs::localisation {

// Configuration for clients that cannot reach the game's backend.
struct RemoteConfigData {
  bool MaintenanceEnabled = false;
  std::string MaintenanceMessage;
  std::int32_t MaintenanceRetryAfterSeconds = 30;
};

// Used when the client fails to start, to check whether the game is in maintenance.
class IRemoteConfigModel {
 public:
  virtual ~IRemoteConfigModel() = default;

  // If false, maintenance is never reported.
  bool RemoteConfigEnabled = true;

  // The result of the last load; null if that load failed.
  virtual std::shared_ptr<const RemoteConfigData> RemoteConfigData() const = 0;
  virtual bool IsMaintenanceEnabled() const = 0;
  // How long players wait before they retry, whichever source reported the maintenance.
  virtual TimeSpan CoolDownPeriod() const = 0;
  // Never fails.
  virtual Task<> LoadRemoteConfig() = 0;
};

}  // namespace qs::localisation
