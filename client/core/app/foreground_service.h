#pragma once

namespace qs::app {

// Refreshes what the player sees when he comes back to the application.
class IForegroundService {
 public:
  virtual ~IForegroundService() = default;
  // Off until the backend has answered, and again after every soft restart.
  virtual bool Enabled() const = 0;
  virtual void SetEnabled(bool isEnabled) = 0;
};

}  // namespace qs::app
