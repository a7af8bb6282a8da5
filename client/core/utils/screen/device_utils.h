#pragma once

namespace qs::utils {

// How far notches and system bars reach in from each side, as shares of the screen's width or height.
struct ScreenOffsets {
  float LeftOffset = 0;
  float RightOffset = 0;
  float TopOffset = 0;
  float BottomOffset = 0;
};

struct DeviceUtils {
  static constexpr float SixteenToTenRatio = 1.6f;
  static constexpr float TabletSizeThresholdInInches = 6.8f;  // across the screen

  static bool IsTablet();
  // The longer side by the shorter one, unless the device stands on its head.
  static float AspectRatio();
  static bool IsSixteenToTenDevice() { return AspectRatio() >= SixteenToTenRatio; }
  // In the editor, which knows no safe area, those of the notched phone whose screen it shows.
  static qs::utils::ScreenOffsets ScreenOffsets();
};

// Told by the screen's pixels.
struct IPhoneXResolutionChecker {
  static bool IsIPhoneXR();
  static bool IsIPhoneX();
  static bool IsIPhoneXSMax();
  static bool IsIPhoneXSeries() { return IsIPhoneXR() || IsIPhoneX() || IsIPhoneXSMax(); }
};

}  // namespace qs::utils
