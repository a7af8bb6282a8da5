#pragma once

#include "base/event.h"

namespace qs::utils {

// The engine's lifecycle events, for code outside the scene.
class IEngineLifecycle {
 public:
  virtual ~IEngineLifecycle() = default;

  Event<float> OnUpdate;  // the frame's duration in seconds
  Event<> OnStart;        // before its first frame
  Event<> OnLateUpdate;
  Event<> OnQuit;
  Event<bool> OnPause;  // true when the application goes to the background
  Event<bool> OnFocus;  // true when it gains the focus
};

}  // namespace qs::utils
