#pragma once

#include <string>

namespace qs::slots::tolvar {

// What the native slot engine tells the client.
class ITolvarEvents {
 public:
  virtual ~ITolvarEvents() = default;
  // Where the slot engine's library calls. The payload is JSON.
  virtual void EventCallbackHandler(const std::string& eventName, const std::string& payload) = 0;
};

}  // namespace qs::slots::tolvar
