#pragma once

#include <memory>

#include "base/promise.h"

namespace qs::device {

class IEngineLifecycle;

// For code that sends the player out of the application and waits for the return.
class IExternalNavigationService {
 public:
  virtual ~IExternalNavigationService() = default;
  // Fulfilled when the application next returns to the foreground. The caller must open the settings itself. A second
  // call replaces the first, whose promise is dropped.
  virtual std::shared_ptr<IPromise<>> OpenAppSettings() = 0;
};

struct ExternalNavigationServiceFactory {
  static std::shared_ptr<IExternalNavigationService> Create(IEngineLifecycle& lifecycle);
};

}  // namespace qs::device
