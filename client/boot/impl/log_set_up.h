#pragma once

namespace qs::app {

// Sets the log targets and levels for the lifetime of this object. A build with the debug console logs more.
class LogSetUp {
 public:
  explicit LogSetUp(bool isDebugConsoleEnabled);
  ~LogSetUp();
  LogSetUp(const LogSetUp&) = delete;
};

}  // namespace qs::app
