/*
 * Simulates a screen from a stored size, insets and orientation, and raises Changed after updating
 * them. Orientation requests are stored until Settle applies them, and both Settle and TurnDevice
 * rotate through Show, which swaps width and height where needed.
 */
#include "engine/input/virtual_screen.h"

#include <utility>

namespace qs {
namespace {

ScreenOrientation OrientationOf(int width, int height) {
  return height > width ? ScreenOrientation::Portrait : ScreenOrientation::LandscapeLeft;
}

}  // namespace

VirtualScreen::VirtualScreen(int width, int height)
    : _width(width), _height(height), _orientation(OrientationOf(width, height)) {}

Rectangle VirtualScreen::SafeArea() const {
  // The insets are left, bottom, right and top. On 1920 by 1080, 100 at the left and 50 at the
  // right leave a width of 1770.
  return {_insets.X, _insets.Y, Size().X - _insets.X - _insets.Z, Size().Y - _insets.Y - _insets.W};
}

void VirtualScreen::SetInsets(float left, float bottom, float right, float top) {
  _insets = {left, bottom, right, top};
  Changed();
}

void VirtualScreen::Resize(int width, int height) {
  _orientation = OrientationOf(width, height);
  Reshape(width, height);
}

void VirtualScreen::Reshape(int width, int height) {
  _width = width;
  _height = height;
  Changed();
}

void VirtualScreen::RequestOrientation(ScreenOrientation orientation) {
  _requested = orientation;
  if (!_settlesByHand) Settle();
}

void VirtualScreen::SetMayRotateTo(ScreenOrientation orientation, bool allowed) {
  if (allowed) {
    _allowed.insert(orientation);
  } else {
    _allowed.erase(orientation);
  }
}

void VirtualScreen::TurnDevice(ScreenOrientation orientation) {
  if (_requested == ScreenOrientation::AutoRotation && MayRotateTo(orientation)) Show(orientation);
}

void VirtualScreen::Settle() {
  if (_requested != ScreenOrientation::AutoRotation) return Show(_requested);
  // Moves only if the current orientation is no longer allowed, and then to the allowed one with
  // the lowest number.
  if (!MayRotateTo(_orientation) && !_allowed.empty()) Show(*_allowed.begin());
}

void VirtualScreen::Show(ScreenOrientation orientation) {
  if (_orientation == orientation) return;
  const bool isTurned = IsPortrait(_orientation) != IsPortrait(orientation);
  _orientation = orientation;
  // After Reshape the shape may already fit: 1080 by 1920 shown as landscape keeps its size when
  // turned to portrait.
  if (!_keepsShape && isTurned && IsPortrait(OrientationOf(_width, _height)) != IsPortrait(orientation)) {
    std::swap(_width, _height);
  }
  Changed();
}

}  // namespace qs
