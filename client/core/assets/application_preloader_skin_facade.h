#pragma once

#include <string>

namespace qs::assets {

// The loading screen's skin, stored on the device because it is needed before the backend has responded. Every change
// is on disk when the call returns.
class IApplicationPreloaderSkinFacade {
 public:
  virtual ~IApplicationPreloaderSkinFacade() = default;

  // The URL of the skin's bundle. Empty when no skin is stored.
  virtual std::string GetLoadingScreenNameWithPath() = 0;
  virtual void CacheTemplateSkinName(const std::string& bundlePath) = 0;
  virtual void ClearCachedTemplateSkinName() = 0;

  // Set while the skin loads. A start that finds it set knows that the previous attempt crashed or failed.
  virtual bool GetPreloaderLoadAttemptedStatus() = 0;
  virtual void SetPreloaderBundleLoadAttemptedStatus() = 0;
  virtual void ResetPrelaoderBundleLoadAttemptedStatus() = 0;
};

}  // namespace qs::assets
