#pragma once

#include <vector>

#include "base/event.h"
#include "engine/math.h"

namespace qs {

// The numbers are the platform's; the device's orientation manager and the contracts use them.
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

  // What no notch and no system bar covers.
  virtual Rectangle SafeArea() const = 0;

  // How it stands now; a request may take the device some time. AutoRotation follows the hand, within what is allowed.
  virtual ScreenOrientation Orientation() const = 0;
  virtual void RequestOrientation(ScreenOrientation orientation) = 0;
  virtual bool MayRotateTo(ScreenOrientation orientation) const = 0;
  virtual void SetMayRotateTo(ScreenOrientation orientation, bool allowed) = 0;

  virtual std::vector<Resolution> Resolutions() const = 0;
  virtual void SetResolution(int width, int height, bool fullScreen) = 0;

  // Its size, safe area or orientation is another one now.
  Event<> Changed;
};

}  // namespace qs
