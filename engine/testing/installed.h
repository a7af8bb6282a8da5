#pragma once

#include <memory>

#include "engine/platform.h"

namespace qs {

// A new stand-in, which the platform offers from now on.
template <class Contract, class Service>
std::shared_ptr<Service> Installed() {
  auto service = std::make_shared<Service>();
  Platform::Use<Contract>(service);
  return service;
}

}  // namespace qs
