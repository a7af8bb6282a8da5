#pragma once

#include <string>

#include "base/event.h"
#include "engine/log/engine_log.h"

namespace qs::errors {

// Forwards the engine's log lines to listeners that look for errors.
class IApplicationMessageProvider {
 public:
  virtual ~IApplicationMessageProvider() = default;

  Event<const std::string&, const std::string&, LogKind> LogMessageReceived;  // text, stack
};

}  // namespace qs::errors
