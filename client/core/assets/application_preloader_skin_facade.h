#pragma once

#include <string>

namespace qs::assets {

// What the device remembers of the loading screen's skin, which is needed before the backend has answered.
class IApplicationPreloaderSkinFacade {
 public:
  virtual ~IApplicationPreloaderSkinFacade() = default;
  // Empty when there is none.
  virtual std::string GetLoadingScreenNameWithPath() = 0;
};

}  // namespace qs::assets
