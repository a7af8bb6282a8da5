#pragma once

namespace qs::app {

// Restarts the client when it returns from a long time in the background, unless restarts are blocked. Every block must
// be released.
class IBackgroundRestartManager {
 public:
  virtual ~IBackgroundRestartManager() = default;
  virtual void BlockRestartInBackground() = 0;
  virtual void UnblockRestartInBackground() = 0;
};

}  // namespace qs::app
