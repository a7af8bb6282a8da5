#pragma once

#include "client/core/analytics/kit/events.h"

namespace qs::kit {

// Writes each event as text, one line per entry.
class StringEventTarget : public IEventTarget {
 public:
  std::shared_ptr<IPromise<>> SendEvent(const JsonObject& eventPayload, const EventChannel& channel) final;

 protected:
  virtual void Write(const std::string& text) = 0;
};

class ConsoleEventTarget final : public StringEventTarget {
  void Write(const std::string& text) override;
};

class LogEventTarget final : public StringEventTarget {
  void Write(const std::string& text) override;
};

}  // namespace qs::kit
