/*
 * Turns two device enumerations into fixed text, returned as string literals that the caller must
 * not free.
 */
#include "engine/device/device.h"

namespace qs {

const char* NameOf(RuntimePlatform platform) {
  switch (platform) {
    case RuntimePlatform::MacEditor:
      return "MacEditor";
    case RuntimePlatform::WindowsEditor:
      return "WindowsEditor";
    case RuntimePlatform::IPhone:
      return "IPhone";
    case RuntimePlatform::Linux:
      return "Linux";
    case RuntimePlatform::Android:
      return "Android";
  }
  return "Unknown";
}

const char* NameOf(BatteryStatus status) {
  // The status is the index, so the names keep the order of BatteryStatus: Full is 4.
  constexpr const char* kNames[] = {"Unknown", "Charging", "Discharging", "NotCharging", "Full"};
  return kNames[static_cast<int>(status)];
}

}  // namespace qs
