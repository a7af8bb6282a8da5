#pragma once

namespace qs {
class Container;
}

namespace qs::device {

// Binds the stores, the files, the device's facts, its message box, the opener of addresses and the application's
// context, which takes an IKeychainManager where one is bound.
void BindDeviceServices(Container& container);

}  // namespace qs::device
