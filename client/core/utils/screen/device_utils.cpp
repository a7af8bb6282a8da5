/*
 * Derives the tablet check, the aspect ratio and the notch insets from the platform's screen and
 * device data. Values are read anew on each call, so results follow a change of resolution or
 * orientation.
 */
#include "client/core/utils/screen/device_utils.h"

#include "base/log/log.h"
#include "engine/device/device.h"
#include "engine/input/screen.h"
#include "engine/platform.h"

namespace qs::utils {
namespace {

// Width and height must match in this order, so a 2436 x 1125 phone is not recognised while it
// reports 1125 x 2436.
bool Measures(int width, int height) {
  const auto& screen = Platform::Get<IScreen>();
  return screen.Width() == width && screen.Height() == height;
}

}  // namespace

bool DeviceUtils::IsTablet() {
  // Pixels along the diagonal divided by dots per inch: 2048 x 1536 at 264 dpi gives 2560 / 264,
  // about 9.7 inches, a tablet.
  const float inches = Platform::Get<IScreen>().Size().Length() / Platform::Get<IDevice>().Facts.Dpi;
  const bool isTablet = inches > TabletSizeThresholdInInches;
  Log::Info(nullptr, "Device inches: {0}, is tablet: {1}", inches, isTablet);
  return isTablet;
}

float DeviceUtils::AspectRatio() {
  const auto& screen = Platform::Get<IScreen>();
  const auto [width, height] = screen.Size();
  return screen.Orientation() == ScreenOrientation::Portrait ? height / width : width / height;
}

ScreenOffsets DeviceUtils::ScreenOffsets() {
  if (Platform::Get<IDevice>().Facts.IsEditor) {
    constexpr float kNotch = 132.0f / 2436;
    if (!IPhoneXResolutionChecker::IsIPhoneXSeries()) return {};
    return {.LeftOffset = kNotch, .RightOffset = kNotch, .TopOffset = 0, .BottomOffset = 0.056f};
  }
  const auto& screen = Platform::Get<IScreen>();
  const Vector2 size = screen.Size();
  const Rectangle safe = screen.SafeArea();
  // The safe area is measured from the bottom left, so Y gives the bottom inset and YMax the top
  // one. On a width of 2436, a safe area from 132 to 2304 gives about 0.054 on both sides.
  return {.LeftOffset = safe.X / size.X,
          .RightOffset = 1 - safe.XMax() / size.X,
          .TopOffset = 1 - safe.YMax() / size.Y,
          .BottomOffset = safe.Y / size.Y};
}

bool IPhoneXResolutionChecker::IsIPhoneXR() { return Measures(1792, 828); }
bool IPhoneXResolutionChecker::IsIPhoneX() { return Measures(2436, 1125); }
bool IPhoneXResolutionChecker::IsIPhoneXSMax() { return Measures(2688, 1242); }

}  // namespace qs::utils
