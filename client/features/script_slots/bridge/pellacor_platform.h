#pragma once

#include <string>

#include "base/callback.h"
#include "engine/input/touches.h"

namespace qs::script_slots {

// The rendering layer's connection to one script game. Main thread only.
class IPellacorPlatform {
 public:
  // The name of an event of the game, and its parameters as JSON.
  using EventCallback = Callback<const std::string&, const std::string&>;

  virtual ~IPellacorPlatform() = default;

  // Returns the reply, which is empty if the game is gone.
  virtual std::string HandleCall(const std::string& name, const std::string& parameters) = 0;
  virtual void SetEventCallback(EventCallback callback) = 0;
  // In pixels from the bottom left corner of the screen.
  virtual void SendTouchEvent(float x, float y, TouchPhase phase) = 0;
};

}  // namespace qs::script_slots
