#pragma once

#include "client/core/device/platform.h"

namespace qs::device {

// Decides once, by the engine's platform and the model.
class PlatformContext {
 public:
  // What the engine's editor passes for.
  device::Platform DefaultEditorPlatform = device::Platform::Android;

  device::Platform Platform();

 private:
  device::Platform Decide() const;

  device::Platform _platform = device::Platform::Unknown;
};

}  // namespace qs::device
