#pragma once

#include <vector>

#include "base/event.h"
#include "engine/math.h"

namespace qs {

// The numbers are the platform's.
enum class ScreenOrientation { Portrait = 1, PortraitUpsideDown, LandscapeLeft, LandscapeRight, AutoRotation };
constexpr bool IsPortrait(ScreenOrientation orientation) {
  return orientation == ScreenOrientation::Portrait || orientation == ScreenOrientation::PortraitUpsideDown;
}

struct Resolution {
  int Width = 0;
  int Height = 0;
  int RefreshRate = 60;
};

// What the client draws on. Points and rectangles are pixels from its bottom left.
class IScreen {
 public:
  virtual ~IScreen() = default;

  virtual int Width() const = 0;
  virtual int Height() const = 0;
  Vector2 Size() const { return {static_cast<float>(Width()), static_cast<float>(Height())}; }

  // The area not covered by a notch or a system bar.
  virtual Rectangle SafeArea() const = 0;

  // The current orientation; a request may take time to apply. AutoRotation follows the device to any allowed one.
  virtual ScreenOrientation Orientation() const = 0;
  virtual void RequestOrientation(ScreenOrientation orientation) = 0;
  virtual bool MayRotateTo(ScreenOrientation orientation) const = 0;
  virtual void SetMayRotateTo(ScreenOrientation orientation, bool allowed) = 0;

  virtual std::vector<Resolution> Resolutions() const = 0;
  virtual void SetResolution(int width, int height, bool fullScreen) = 0;

  // Raised after the size, safe area or orientation changes.
  Event<> Changed;
};

}  // namespace qs
