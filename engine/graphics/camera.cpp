/*
 * Converts points between world, viewport and screen space and casts rays from the screen. Both
 * directions rest on HalfExtent, by which WorldToViewport divides and ViewportToWorld multiplies;
 * the screen versions add the scaling by PixelSize. Cameras enter the list shared with Cameras
 * when enabled and leave it when disabled, and Main searches that list.
 */
#include "engine/graphics/camera.h"

#include <cmath>
#include <numbers>

#include "engine/engine.h"
#include "engine/graphics/cameras.h"
#include "engine/graphics/render_layers.h"
#include "engine/input/screen.h"
#include "engine/platform.h"

namespace qs {

template class KnownComponent<Camera>;

namespace {

constexpr float kNearlyNothing = 1e-6f;

}  // namespace

std::optional<Vector3> Ray::Hit(Vector3 planePoint, Vector3 planeNormal) const {
  const float approach = Dot(Direction, planeNormal);
  if (std::abs(approach) < kNearlyNothing) return {};
  // Counted in lengths of Direction: from z = -2 along (0, 0, 1) to a plane at z = 3 it is 5 / 1 =
  // 5.
  const float distance = Dot(planePoint - Origin, planeNormal) / approach;
  if (distance < 0) return {};
  return Origin + Direction * distance;
}

Camera* Camera::Main() {
  // With several tagged cameras, the one with the lowest depth wins.
  for (Camera* each : Engine::Current().Get<Cameras>().InOrder()) {
    if (each->Owner().Tag() == kMainTag) return each;
  }
  return nullptr;
}

bool Camera::Shows(int layer) const { return static_cast<std::uint32_t>(*CullingMask) & RenderLayers::MaskOf(layer); }

Vector2 Camera::PixelSize() const {
  if (Target) return {static_cast<float>(Target->Width()), static_cast<float>(Target->Height())};
  return Platform::Get<IScreen>().Size();
}

Vector2 Camera::HalfExtent(float distance) const {
  // Dividing by 360 instead of 180 halves the angle: 60 degrees give tan(30°), about 0.58 per unit
  // of distance. A distance near zero is replaced, as WorldToViewport divides by the result.
  const float height = IsOrthographic ? *OrthographicSize
                                      : std::tan(FieldOfView * std::numbers::pi_v<float> / 360) *
                                            (std::abs(distance) < kNearlyNothing ? kNearlyNothing : distance);
  const Vector2 size = PixelSize();
  return {height * size.X / size.Y, height};
}

Vector3 Camera::WorldToViewport(Vector3 world) const {
  const Vector3 seen = Rect().Rotation().Inverse() * (world - Rect().Position());
  // Behind a perspective camera the extent is negative, which mirrors X and Y, so callers have to
  // check the sign of Z.
  const Vector2 half = HalfExtent(seen.Z);
  return {seen.X / half.X / 2 + 0.5f, seen.Y / half.Y / 2 + 0.5f, seen.Z};
}

Vector3 Camera::ViewportToWorld(Vector3 viewport) const {
  const Vector2 half = HalfExtent(viewport.Z);
  const Vector3 seen{(viewport.X * 2 - 1) * half.X, (viewport.Y * 2 - 1) * half.Y, viewport.Z};
  return Rect().Position() + Rect().Rotation() * seen;
}

Vector3 Camera::WorldToScreen(Vector3 world) const {
  const Vector2 size = PixelSize();
  return WorldToViewport(world) * Vector3(size.X, size.Y, 1);
}

Vector3 Camera::ScreenToWorld(Vector3 screen) const {
  const Vector2 size = PixelSize();
  return ViewportToWorld({screen.X / size.X, screen.Y / size.Y, screen.Z});
}

Ray Camera::ScreenToRay(Vector2 screen) const {
  const Vector3 start = ScreenToWorld({screen.X, screen.Y, NearPlane});
  // Two points one unit apart in depth give the direction for both projections; orthographic rays
  // come out parallel.
  return {start, (ScreenToWorld({screen.X, screen.Y, NearPlane + 1}) - start).Normalised()};
}

// The list holds plain pointers, so each enabling needs its OnDisabled before the camera goes
// away.
void Camera::OnEnabled() { Engine::Current().Get<Cameras>()._live.push_back(this); }
void Camera::OnDisabled() { std::erase(Engine::Current().Get<Cameras>()._live, this); }

Vector2 WorldToScreen(const Camera* camera, Vector3 world) {
  return (camera ? camera->WorldToScreen(world) : world).Flat();
}

std::optional<Vector2> ScreenToLocal(const Camera* camera, Vector2 screen, const RectTransform& rect) {
  // Without a camera the ray starts 10,000 units before z = 0 and runs straight along z, so X and
  // Y stay the pixel position.
  const Ray ray = camera ? camera->ScreenToRay(screen) : Ray{{screen.X, screen.Y, -1e4f}, {0, 0, 1}};
  const auto hit = ray.Hit(rect.Position(), rect.Rotation() * Vector3(0, 0, 1));
  if (!hit) return {};
  return rect.ToLocal(*hit).Flat();
}

}  // namespace qs
