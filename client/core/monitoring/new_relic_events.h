#pragma once

#include <exception>
#include <optional>
#include <string>

#include "base/json.h"

namespace qs::monitoring {

// Records events in crash monitoring. Attributes are strings, numbers and booleans, kept in insertion order.
class INewRelicEvents {
 public:
  virtual ~INewRelicEvents() = default;

  // Queues the event; the queue is sent once the backend is known to be reachable. A channel is a separate event type.
  virtual void RecordEvent(const std::string& name, JsonObject payload = {}, const std::string& channel = {}) = 0;

  // For errors given as text instead of an exception. Without a contextLog, the latest log lines are attached.
  virtual void RecordExceptionEvent(const std::string& condition, const std::string& trace,
                                    const std::optional<std::string>& contextLog, const std::string& channel) = 0;
  virtual void RecordExceptionWithName(const std::string& eventName, const std::string& condition,
                                       const std::string& stackTrace, const std::optional<std::string>& contextLog) = 0;

  // These are sent immediately. They return whether the monitoring accepted the record.
  virtual bool RecordHandledException(std::exception_ptr exception, JsonObject attributes = {}) = 0;
  virtual bool RecordBreadcrumb(const std::string& name, JsonObject attributes = {}) = 0;
};

}  // namespace qs::monitoring
