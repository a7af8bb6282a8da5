#pragma once

#include <string>

#include "base/task.h"

namespace qs::slots::tolvar {

// Lets a test build play with another pack of game assets than the backend names.
class ICustomTolvarAssetPackProvider {
 public:
  virtual ~ICustomTolvarAssetPackProvider() = default;

  virtual bool IsOverrideMeridialConfigSupported() const = 0;
  virtual const std::string& AssetPackId() const = 0;
  // Until it is known whether there is such a pack.
  virtual Task<> WaitForConfigLoading() = 0;
};

}  // namespace qs::slots::tolvar
