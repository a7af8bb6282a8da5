#pragma once

namespace qs::app {

// Reports the advertising id and whether the player allows tracking. Safe to call twice.
class IStartupServicesCommand {
 public:
  virtual ~IStartupServicesCommand() = default;
  virtual void Execute() = 0;
};

}  // namespace qs::app
