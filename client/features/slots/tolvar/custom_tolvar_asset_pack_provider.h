#pragma once

#include <string>

#include "base/task.h"

namespace qs::slots::tolvar {

// Lets a test build use a different pack of game assets from the one that the backend names.
class ICustomTolvarAssetPackProvider {
 public:
  virtual ~ICustomTolvarAssetPackProvider() = default;

  virtual bool IsOverrideMeridialConfigSupported() const = 0;
  virtual const std::string& AssetPackId() const = 0;
  // Completes when it is known whether there is a custom pack.
  virtual Task<> WaitForConfigLoading() = 0;
};

}  // namespace qs::slots::tolvar
