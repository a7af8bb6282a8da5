#pragma once

#include <string>

namespace qs::collectables {

// The payload of the collectables home.
struct CollectablesHomeViewModel {
  bool ShouldShowLoadingScreen = false;
  std::string SourceLocation;  // for analytics; may be empty
};

}  // namespace qs::collectables
