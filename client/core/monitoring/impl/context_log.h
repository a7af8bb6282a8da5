#pragma once

#include <string>

#include "base/log/buffered_log_target.h"
#include "base/text.h"

namespace qs::monitoring {

// What led to an error: the latest lines of the log, the newest first.
inline std::string ContextLog() {
  return BufferedLogTarget::IsAvailable() ? Join(BufferedLogTarget::Buffer(), ",") : "NoContextLog";
}

}  // namespace qs::monitoring
