#pragma once

#include <memory>

#include "engine/platform.h"

namespace qs {

// Creates a fake service and installs it in Platform.
template <class Contract, class Service>
std::shared_ptr<Service> Installed() {
  auto service = std::make_shared<Service>();
  Platform::Use<Contract>(service);
  return service;
}

}  // namespace qs
