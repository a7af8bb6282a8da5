#pragma once

#include <string>

#include "base/log/buffered_log_target.h"
#include "base/text.h"

namespace qs::monitoring {

// The context of an error: the latest log lines, newest first.
inline std::string ContextLog() {
  return BufferedLogTarget::IsAvailable() ? Join(BufferedLogTarget::Buffer(), ",") : "NoContextLog";
}

}  // namespace qs::monitoring
