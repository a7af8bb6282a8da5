#pragma once

#include "client/core/device/platform.h"

namespace qs::device {

// Determines the platform once, from the engine's platform and the device model.
class PlatformContext {
 public:
  // The platform to report when running in the engine's editor.
  device::Platform DefaultEditorPlatform = device::Platform::Android;

  device::Platform Platform();

 private:
  device::Platform Decide() const;

  device::Platform _platform = device::Platform::Unknown;
};

}  // namespace qs::device
