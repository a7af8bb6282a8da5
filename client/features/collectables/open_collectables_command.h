#pragma once

#include <string>

namespace qs::collectables {

// Opens the collectables home, unless the season has ended.
class IOpenCollectablesCommand {
 public:
  virtual ~IOpenCollectablesCommand() = default;
  virtual void Execute(bool shouldShowLoadingScreen, std::string sourceLocation) = 0;
};

}  // namespace qs::collectables
