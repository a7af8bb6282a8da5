#pragma once

namespace qs::app {

// Refreshes the displayed data when the application returns to the foreground.
class IForegroundService {
 public:
  virtual ~IForegroundService() = default;
  // False until the backend has responded, and again after every soft restart.
  virtual bool Enabled() const = 0;
  virtual void SetEnabled(bool isEnabled) = 0;
};

}  // namespace qs::app
