#pragma once

#include "base/cancellation.h"
#include "base/task.h"

namespace qs::device {

// Tells the backend on what device the player plays.
class IDeviceInfoService {
 public:
  virtual ~IDeviceInfoService() = default;

  // Everything that is known of the device. It waits a moment for the attribution id when that isn't there yet.
  virtual Task<> SendDeviceInfo(CancellationToken cancellation = {}) = 0;

  // How the stores know this device. Tries until it succeeds or is cancelled.
  virtual Task<> SendAppStoreId(CancellationToken cancellation = {}) = 0;
};

}  // namespace qs::device
