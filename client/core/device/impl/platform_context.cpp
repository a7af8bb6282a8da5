#include "client/core/device/impl/platform_context.h"

#include "engine/device/device.h"
#include "engine/platform.h"

namespace qs::device {

device::Platform PlatformContext::Platform() {
  if (_platform == device::Platform::Unknown) _platform = Decide();
  return _platform;
}

device::Platform PlatformContext::Decide() const {
  const DeviceFacts& facts = qs::Platform::Get<IDevice>().Facts;
  const auto modelHas = [&](const char* part) { return facts.Model.find(part) != std::string::npos; };
  switch (facts.Platform) {
    case RuntimePlatform::Android:
      return modelHas("Amazon") ? device::Platform::Amazon : device::Platform::Android;
    case RuntimePlatform::IPhone:
      return modelHas("iPad") ? device::Platform::IPad : device::Platform::IPhone;
    case RuntimePlatform::MacEditor:
    case RuntimePlatform::WindowsEditor:
      return DefaultEditorPlatform;
    default:
      return device::Platform::Unknown;
  }
}

}  // namespace qs::device
