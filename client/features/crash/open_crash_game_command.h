#pragma once

namespace qs::crash {

// Opens the crash game, if the games catalogue holds it.
class IOpenCrashGameCommand {
 public:
  virtual ~IOpenCrashGameCommand() = default;
  virtual void Execute() = 0;
};

}  // namespace qs::crash
