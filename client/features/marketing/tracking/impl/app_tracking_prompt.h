#pragma once

#include "base/event.h"
#include "base/object.h"
#include "client/core/device/app_tracking_status.h"

namespace qs::marketing {

// The system's question to the player whether the client may track him. The events are raised on the main thread.
class IAppTrackingPrompt {
 public:
  virtual ~IAppTrackingPrompt() = default;

  Event<> Opening;
  Event<device::AppTrackingStatus> Answered;

  // False on a system that never asks.
  virtual bool IsRequired() const = 0;
  // The player can also change it in the system's settings.
  virtual device::AppTrackingStatus Status() const = 0;
  virtual void Open() = 0;
};

// Android does not ask.
class NoAppTrackingPrompt final : public Object, public IAppTrackingPrompt {
 public:
  bool IsRequired() const override { return false; }
  device::AppTrackingStatus Status() const override { return device::AppTrackingStatus::Unknown; }
  void Open() override {}
};

}  // namespace qs::marketing
