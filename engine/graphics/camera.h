#pragma once

#include <cstdint>
#include <memory>
#include <optional>

#include "engine/assets/asset_field.h"
#include "engine/graphics/render_texture.h"
#include "engine/scene/component.h"

namespace qs {

struct Ray {
  Vector3 Origin;
  Vector3 Direction;

  // Intersects the ray with a plane. Returns nullopt if the ray is parallel to the plane or points away from it.
  std::optional<Vector3> Hit(Vector3 planePoint, Vector3 planeNormal) const;
};

// Looks along its own z axis and renders the layers in its culling mask. Its scale is ignored.
//
// Viewport points run from (0, 0) at the bottom left to (1, 1), screen points in pixels; their z is the distance from
// the camera.
class Camera : public Component {
 public:
  enum class Clearing { Color = 2, Depth, Nothing };

  static constexpr std::string_view kMainTag = "MainCamera";
  static constexpr int kEveryLayer = -1;

  Setting<bool> IsOrthographic{"Orthographic"};
  Setting<float> OrthographicSize{"OrthographicSize", 5};  // half the visible height, in world units
  Setting<float> FieldOfView{"FieldOfView", 60};           // from the bottom to the top, in degrees
  Setting<float> NearPlane{"NearClipPlane", 0.3f};
  Setting<float> FarPlane{"FarClipPlane", 1000};
  Setting<float> Depth{"Depth"};                         // cameras with a greater depth draw later
  Setting<int> CullingMask{"CullingMask", kEveryLayer};  // a bit for each layer
  Setting<Clearing> ClearMode{"ClearFlags", Clearing::Color};
  Setting<Color> BackgroundColor{"BackgroundColor", {0, 0, 0, 1}};

  // The render target; null means the screen.
  Asset<RenderTexture> Target{"TargetTexture", Presence::Optional};

  // The first live camera whose object has the main tag, or null.
  static Camera* Main();

  bool Shows(int layer) const;
  Vector2 PixelSize() const;

  Vector3 WorldToViewport(Vector3 world) const;
  Vector3 ViewportToWorld(Vector3 viewport) const;
  Vector3 WorldToScreen(Vector3 world) const;
  Vector3 ScreenToWorld(Vector3 screen) const;
  Ray ScreenToRay(Vector2 screen) const;

  void OnEnabled() override;
  void OnDisabled() override;

 private:
  // Half the visible width and height at that distance.
  Vector2 HalfExtent(float distance) const;
};

// These also accept a null camera, for screen overlays: world units are then pixels.
Vector2 WorldToScreen(const Camera* camera, Vector3 world);
// Converts to the rectangle's own space. Returns nullopt if the ray through the point misses the rectangle's plane.
std::optional<Vector2> ScreenToLocal(const Camera* camera, Vector2 screen, const RectTransform& rect);

}  // namespace qs
