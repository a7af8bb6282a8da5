#pragma once

namespace qs::app {

// Requests the data that may have changed while the player was away. Does not wait for the responses.
class IApplicationCoreServicesRefreshCommand {
 public:
  virtual ~IApplicationCoreServicesRefreshCommand() = default;
  virtual void Execute() = 0;
};

}  // namespace qs::app
