#pragma once

namespace qs::views {

// Keeps the player from touching anything while something runs. Every begin needs its end.
class IInteractionManager {
 public:
  virtual ~IInteractionManager() = default;

  // Shows the loading panel. The first one decides on its background.
  virtual void BeginLoadingProcess(bool isBlackBackgroundNeeded) = 0;
  virtual void EndLoadingProcess() = 0;
  // Shows nothing.
  virtual void BeginInputBlocking() = 0;
  virtual void EndInputBlocking() = 0;
};

}  // namespace qs::views
