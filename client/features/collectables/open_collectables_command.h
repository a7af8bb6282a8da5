#pragma once

#include <string>

#include "base/callback.h"

namespace qs::collectables {

// Leads the player to his cards. Each user gets its own instance.
class IOpenCollectablesCommand {
 public:
  virtual ~IOpenCollectablesCommand() = default;
  // Opens the collectables home, unless the season has ended.
  virtual void Execute(bool shouldShowLoadingScreen, std::string sourceLocation) = 0;
  // Shows only the loading screen. The action opens what comes after it.
  virtual void Execute(Action onCollectablesLoadingComplete) = 0;
};

}  // namespace qs::collectables
