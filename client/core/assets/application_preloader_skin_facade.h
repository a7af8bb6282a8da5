#pragma once

#include <string>

namespace qs::assets {

// The loading screen's skin, stored on the device because it is needed before the backend has responded.
class IApplicationPreloaderSkinFacade {
 public:
  virtual ~IApplicationPreloaderSkinFacade() = default;
  // Empty when no skin is stored.
  virtual std::string GetLoadingScreenNameWithPath() = 0;
};

}  // namespace qs::assets
