#pragma once

namespace qs::app {

// Starts the services that track the player, as far as he allows that. Harmless a second time.
class IStartupServicesCommand {
 public:
  virtual ~IStartupServicesCommand() = default;
  virtual void Execute() = 0;
};

}  // namespace qs::app
