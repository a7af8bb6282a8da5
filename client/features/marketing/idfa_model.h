#pragma once

#include "base/task.h"
#include "client/core/device/app_tracking_status.h"

namespace qs::marketing {

// Whether and when the player is asked to allow app tracking.
class IIdfaModel {
 public:
  virtual ~IIdfaModel() = default;

  // True for players in the experiment that asks at startup, if they have not decided yet.
  virtual bool ShouldRequestIdfaOnStartup() const = 0;
  virtual device::AppTrackingStatus AppTrackingStatus() const = 0;
  virtual Task<device::AppTrackingStatus> RequestAppTrackingPermission() = 0;
};

}  // namespace qs::marketing
