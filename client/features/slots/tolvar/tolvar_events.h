#pragma once

#include <string>

namespace qs::slots::tolvar {

// Events from the native slot engine.
class ITolvarEvents {
 public:
  virtual ~ITolvarEvents() = default;
  // Called by the slot engine's library. The payload is JSON.
  virtual void EventCallbackHandler(const std::string& eventName, const std::string& payload) = 0;
};

}  // namespace qs::slots::tolvar
