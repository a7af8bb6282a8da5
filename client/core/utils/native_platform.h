/*
 * Puts the platform query behind an interface, with an implementation that remembers the answer.
 */
#pragma once

#include <optional>

#include "base/object.h"
#include "engine/device/device.h"
#include "engine/platform.h"

namespace qs::utils {

class INativePlatform {
 public:
  virtual ~INativePlatform() = default;

  bool IsBrowser = false;
  virtual RuntimePlatform GetPlatform() = 0;
};

// Queries the device only once.
class NativePlatform final : public Object, public INativePlatform {
 public:
  RuntimePlatform GetPlatform() override {
    // Waits for the first call, so the object can be constructed before IDevice is available.
    if (!_platform) _platform = Platform::Get<IDevice>().Facts.Platform;
    return *_platform;
  }

 private:
  std::optional<RuntimePlatform> _platform;
};

}  // namespace qs::utils
