#pragma once

namespace qs {
class Container;
}

namespace qs::device {

// Binds the stores, the files, the opener of addresses and the application's context. That one needs an
// IDeviceDataProvider, and takes an IKeychainManager where one is bound.
void BindDeviceServices(Container& container);

}  // namespace qs::device
