#pragma once

#include "base/event.h"
#include "base/task.h"
#include "client/core/device/app_tracking_status.h"

namespace qs::marketing {

// Whether the player allows app tracking.
class IAppTrackingService {
 public:
  virtual ~IAppTrackingService() = default;

  Event<> AppTrackingRequestPreHook;  // before the system asks the player
  Event<device::AppTrackingStatus> AppTrackingStatusUpdated;

  virtual void Initialise() = 0;

  virtual device::AppTrackingStatus AppTrackingStatus() const = 0;
  // Completes with the player's answer.
  virtual Task<device::AppTrackingStatus> RequestAppTrackingPermission() = 0;
};

}  // namespace qs::marketing
