#pragma once

namespace qs::app {

// Restarts the client when it comes back after a long time in the background, unless something blocks that. Every block
// needs its end.
class IBackgroundRestartManager {
 public:
  virtual ~IBackgroundRestartManager() = default;
  virtual void BlockRestartInBackground() = 0;
  virtual void UnblockRestartInBackground() = 0;
};

}  // namespace qs::app
