#pragma once

#include <string>

#include "base/object.h"
#include "client/features/slots/tolvar/tolvar_events.h"

namespace qs::native_slots {

// The slot engine's library calls this on any thread. The current events object raises the event on the main thread.
void EventCallbackHandler(const char* eventName, const char* payload) noexcept;

// Lets the debug commands send an event as if it came from the library.
class TolvarEventSender final : public Object, public slots::tolvar::ITolvarEvents {
 public:
  void EventCallbackHandler(const std::string& eventName, const std::string& payload) override {
    native_slots::EventCallbackHandler(eventName.c_str(), payload.c_str());
  }
};

}  // namespace qs::native_slots
