#pragma once

namespace qs::app {

// Starts the tracking services that the player has consented to. Safe to call twice.
class IStartupServicesCommand {
 public:
  virtual ~IStartupServicesCommand() = default;
  virtual void Execute() = 0;
};

}  // namespace qs::app
