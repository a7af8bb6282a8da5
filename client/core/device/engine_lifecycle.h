#pragma once

#include "base/event.h"

namespace qs::device {

// Application lifecycle events for the services of the platform layer.
class IEngineLifecycle {
 public:
  virtual ~IEngineLifecycle() = default;
  Event<bool> ApplicationFocused;  // gained or lost
  Event<bool> ApplicationPaused;   // in the background, or back
  Event<> OnUpdate;                // every frame
  Event<> Destroyed;
};

}  // namespace qs::device
