#pragma once

#include <string>

#include "base/event.h"
#include "engine/log/engine_log.h"

namespace qs::errors {

// What the engine logs, for those who look for trouble there.
class IApplicationMessageProvider {
 public:
  virtual ~IApplicationMessageProvider() = default;

  Event<const std::string&, const std::string&, LogKind> LogMessageReceived;  // text, stack
};

}  // namespace qs::errors
