#pragma once

namespace qs::utils {

// The insets of notches and system bars on each side, as fractions of the screen's width or height.
struct ScreenOffsets {
  float LeftOffset = 0;
  float RightOffset = 0;
  float TopOffset = 0;
  float BottomOffset = 0;
};

struct DeviceUtils {
  static constexpr float SixteenToTenRatio = 1.6f;
  static constexpr float TabletSizeThresholdInInches = 6.8f;  // the screen's diagonal

  static bool IsTablet();
  // The longer side divided by the shorter one. In upside-down portrait the result is the inverse.
  static float AspectRatio();
  static bool IsSixteenToTenDevice() { return AspectRatio() >= SixteenToTenRatio; }
  // The editor has no safe area, so there it returns fixed offsets if the resolution matches a notched phone.
  static qs::utils::ScreenOffsets ScreenOffsets();
};

// Recognises the models by their screen resolution.
struct IPhoneXResolutionChecker {
  static bool IsIPhoneXR();
  static bool IsIPhoneX();
  static bool IsIPhoneXSMax();
  static bool IsIPhoneXSeries() { return IsIPhoneXR() || IsIPhoneX() || IsIPhoneXSMax(); }
};

}  // namespace qs::utils
