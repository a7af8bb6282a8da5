#pragma once

namespace qs::views {

// Blocks the player's input during an operation. Every Begin call needs a matching End call.
class IInteractionManager {
 public:
  virtual ~IInteractionManager() = default;

  // Shows the loading panel. If calls overlap, the first one decides the background.
  virtual void BeginLoadingProcess(bool isBlackBackgroundNeeded) = 0;
  virtual void EndLoadingProcess() = 0;
  // Blocks input without showing anything.
  virtual void BeginInputBlocking() = 0;
  virtual void EndInputBlocking() = 0;
};

}  // namespace qs::views
