/*
 * Fits the game into a rectangle of the screen and maps touches back into the game. The camera's
 * scale stretches the fixed render surface over the rectangle, and the render root hangs below the
 * camera, shifted so that the corners meet. Reposition does nothing until there is a root, so it
 * is called both when the rectangle is set and when the root is registered.
 */
#include "client/features/script_rendering/objects/tessaline_camera.h"

#include <algorithm>
#include <cmath>

#include "client/features/script_rendering/objects/tessaline_objects.h"
#include "engine/platform.h"

namespace qs::script_rendering {
namespace {

constexpr float kCameraDepth = -1000;
constexpr float kLeastPhoneRatio = 1.5f;  // of the longer side to the shorter

Vector2 ScreenSize() { return Platform::Get<IScreen>().Size(); }

}  // namespace

void TessalineCamera::OnCreated() { Register(); }

bool TessalineCamera::IsPortrait() {
  const Vector2 screen = ScreenSize();
  return screen.X < screen.Y;
}

bool TessalineCamera::IsPhone() {
  const Vector2 screen = ScreenSize();
  return IsPhoneFromDimensions(screen.X, screen.Y);
}

// 1920 by 1080 gives 1.78 and is a phone; 1024 by 768 gives 1.33 and is not. A zero size counts as
// a phone, which also avoids dividing by it.
bool TessalineCamera::IsPhoneFromDimensions(float width, float height) {
  if (width == 0 || height == 0) return true;
  return std::max(width, height) / std::min(width, height) > kLeastPhoneRatio;
}

void TessalineCamera::SetGameViewRectangle(float xMin, float yMin, float width, float height) {
  const float screenHeight = ScreenSize().Y;
  _requested = {xMin, yMin, width, height};
  // The caller counts y from the top and the frame from the bottom: on a screen 1000 high, a
  // rectangle at 100 with height 600 starts at 300.
  _internalCameraFrame = {xMin, screenHeight - (yMin + height), width, height};
  if (_camera) {
    _camera->IsOrthographic = true;
    _camera->OrthographicSize = screenHeight / 2;  // a unit of the world is a pixel
  }

  // A landscape game keeps its shape on a screen that stays upright.
  Vector2 surface{kInternalRenderWidth, kInternalRenderHeight};
  if (width < height) std::swap(surface.X, surface.Y);
  _scale = {width / surface.X, height / surface.Y};
  Rect().SetLocalPosition({0, 0, kCameraDepth});
  Rect().SetLocalScale({_scale.X, _scale.Y, 1});
  Reposition();
}

void TessalineCamera::RegisterRenderRoot(GameObject& renderRoot) {
  _renderRoot = &renderRoot;
  renderRoot.SetParent(&Owner(), Placement::Local);
  renderRoot.Rect().SetLocalScale({1, 1, 1});
  // Cancels the camera's own offset: a camera at z -1000 gives the root a local z of 1000.
  // Reposition replaces only x and y.
  renderRoot.Rect().SetLocalPosition(-Rect().LocalPosition());
  Reposition();
}

// Puts the game's top left corner at that of its rectangle.
void TessalineCamera::Reposition() {
  if (!_renderRoot) return;
  // On a 1000 by 800 screen, a rectangle at (100, 50) has its corner at (-400, 350) from the
  // centre. The root lies inside the scaled camera, so at scale 0.5 this becomes (-800, 700).
  const Vector2 corner{_requested.X - ScreenSize().X / 2, ScreenSize().Y / 2 - _requested.Y};
  _renderRoot->Rect().SetLocalPosition(
      {corner.X / _scale.X, corner.Y / _scale.Y, _renderRoot->Rect().LocalPosition().Z});
}

TessalineCamera::GameTouchInfo TessalineCamera::ScreenToGamePosition(Vector2 screenPosition) const {
  const Rectangle& frame = _internalCameraFrame;
  const auto share = [](float way, float size) { return size == 0 ? 0 : Clamp01(way / size); };
  const float u = share(screenPosition.X - frame.X, frame.Width);
  const float v = share(screenPosition.Y - frame.Y, frame.Height);
  // A touch outside the frame is clamped to its edge, and the flag tells that it was outside. The
  // game counts y from the top, hence 1 - v.
  return {frame.Contains(screenPosition), {u * kInternalRenderWidth, (1 - v) * kInternalRenderHeight}};
}

Rectangle TessalineCamera::GetCanvasSettingsForSafeArea(const Rectangle& safeArea, ScreenOrientation orientation,
                                                        bool invertY) {
  return GetCanvasSettingsWithAspectRatio(safeArea, invertY,
                                          qs::IsPortrait(orientation) ? kAspectRatioPortrait : kAspectRatioLandscape);
}

Rectangle TessalineCamera::GetCanvasSettingsWithAspectRatio(const Rectangle& safeArea, bool invertY,
                                                            float targetAspectRatio) {
  const float width = std::trunc(safeArea.Width), height = std::trunc(safeArea.Height);
  const float y = invertY ? ScreenSize().Y - safeArea.YMax() : safeArea.Y;
  const bool isNarrow = width < height * targetAspectRatio;
  // At a ratio of 1.5, 2000 by 1000 loses 250 on each side, while 900 by 1000 loses 200 above and
  // below and becomes 900 by 600.
  const float besides = isNarrow ? 0 : std::trunc((width - height * targetAspectRatio) / 2);
  const float above = isNarrow ? std::trunc((height - width / targetAspectRatio) / 2) : 0;
  return {std::trunc(safeArea.X) + besides, std::trunc(y) + above, width - 2 * besides, height - 2 * above};
}

void TessalineCamera::OnUpdate(float) {
  const Vector2 screen = ScreenSize();
  if (screen == _cachedScreenSize) return;
  _cachedScreenSize = screen;
  if (TessalineObjects* objects = TessalineObjects::Instance()) objects->HandleScreenOrientationChange();
}

}  // namespace qs::script_rendering
