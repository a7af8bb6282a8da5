#pragma once

#include <memory>

#include "client/core/device/platform.h"

namespace qs::payments {

class IPurchasingClient;

// Connects to the platform's own store through its Java class. Where there is none, all requests fail with
// ErrorType::NotSupported.
std::shared_ptr<IPurchasingClient> CreatePurchasingClientFor(device::Platform platform);

}  // namespace qs::payments
