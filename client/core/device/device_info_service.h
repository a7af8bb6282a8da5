#pragma once

#include "base/cancellation.h"
#include "base/task.h"

namespace qs::device {

// Reports the player's device to the backend.
class IDeviceInfoService {
 public:
  virtual ~IDeviceInfoService() = default;

  // Sends all known device data. Waits briefly for the attribution id if it is not available yet.
  virtual Task<> SendDeviceInfo(CancellationToken cancellation = {}) = 0;

  // Sends the app store's id for this device. Retries until it succeeds or is cancelled.
  virtual Task<> SendAppStoreId(CancellationToken cancellation = {}) = 0;
};

}  // namespace qs::device
