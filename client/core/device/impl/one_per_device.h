#pragma once

#include <memory>

#include "engine/platform.h"

namespace qs::device {

// Returns the process-wide T. It caches data from the installed platform service, so it is recreated when the service
// changes, as it does between tests.
template <class T, class Service>
T& OnePerDevice() {
  static std::weak_ptr<Service> origin;
  static std::shared_ptr<T> shared;
  const auto service = qs::Platform::Share<Service>();
  if (origin.lock() != service) {
    origin = service;
    shared = std::make_shared<T>();
  }
  return *shared;
}

}  // namespace qs::device
