#pragma once

namespace qs::app {

// Asks the backend for whatever may have changed while the player was away. Waits for no answer.
class IApplicationCoreServicesRefreshCommand {
 public:
  virtual ~IApplicationCoreServicesRefreshCommand() = default;
  virtual void Execute() = 0;
};

}  // namespace qs::app
