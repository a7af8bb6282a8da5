#pragma once

#include <memory>

#include "base/promise.h"

namespace qs::device {

class IEngineLifecycle;

// For those who send the player out of the application and wait for the return.
class IExternalNavigationService {
 public:
  virtual ~IExternalNavigationService() = default;
  // Fulfilled when the application next comes back to the foreground. The caller opens the settings; a second call
  // takes the place of the first, whose promise is dropped.
  virtual std::shared_ptr<IPromise<>> OpenAppSettings() = 0;
};

struct ExternalNavigationServiceFactory {
  static std::shared_ptr<IExternalNavigationService> Create(IEngineLifecycle& lifecycle);
};

}  // namespace qs::device
