#pragma once

#include <memory>

#include "engine/platform.h"

namespace qs::device {

// The one T of the process. It remembers what the installed service told it, so another service, that of the next test,
// begins with a new one.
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
