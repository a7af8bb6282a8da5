#pragma once

#include <exception>
#include <optional>
#include <string>

#include "base/json.h"

namespace qs::monitoring {

// What the crash monitoring can be told. Attributes are texts, numbers and truth values in the order in which they were
// added.
class INewRelicEvents {
 public:
  virtual ~INewRelicEvents() = default;

  // Leaves with many others when the backend is known to be reachable. A channel is a type of events of its own.
  virtual void RecordEvent(const std::string& name, JsonObject payload = {}, const std::string& channel = {}) = 0;

  // For errors that have texts instead of an exception. Without a context they carry the latest lines of the log.
  virtual void RecordExceptionEvent(const std::string& condition, const std::string& trace,
                                    const std::optional<std::string>& contextLog, const std::string& channel) = 0;
  virtual void RecordExceptionWithName(const std::string& eventName, const std::string& condition,
                                       const std::string& stackTrace, const std::optional<std::string>& contextLog) = 0;

  // These leave at once. Whether the monitoring took them.
  virtual bool RecordHandledException(std::exception_ptr exception, JsonObject attributes = {}) = 0;
  virtual bool RecordBreadcrumb(const std::string& name, JsonObject attributes = {}) = 0;
};

}  // namespace qs::monitoring
