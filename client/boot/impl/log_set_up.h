#pragma once

namespace qs::app {

// Where all lines of the client go, and which, for as long as this lives. A build with the debug console tells more.
class LogSetUp {
 public:
  explicit LogSetUp(bool isDebugConsoleEnabled);
  ~LogSetUp();
  LogSetUp(const LogSetUp&) = delete;
};

}  // namespace qs::app
