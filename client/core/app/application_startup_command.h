#pragma once

namespace qs::app {

// Begins the loading sequence, at the start and after each soft restart.
class IApplicationStartupCommand {
 public:
  virtual ~IApplicationStartupCommand() = default;
  virtual void Execute() = 0;
};

}  // namespace qs::app
