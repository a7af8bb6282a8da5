#pragma once

namespace qs {
class Container;
}

namespace qs::device {

// Binds the stores, files, device data, message box, URL opener and application context. The context uses an
// IKeychainManager if one is bound.
void BindDeviceServices(Container& container);

}  // namespace qs::device
