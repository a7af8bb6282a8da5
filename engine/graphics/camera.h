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

  // Where it meets a plane, given by a point of it and its normal; none where it runs along the plane or away from it.
  std::optional<Vector3> Hit(Vector3 planePoint, Vector3 planeNormal) const;
};

// Looks along its own z axis at the things of the layers that it shows. Its scale does not count.
//
// Viewport points run from (0, 0) at the bottom left to (1, 1), screen points in pixels; their z is the distance from
// the camera.
class Camera : public Component {
 public:
  enum class Clearing { Color = 2, Depth, Nothing };

  static constexpr std::string_view kMainTag = "MainCamera";
  static constexpr int kEveryLayer = -1;

  Setting<bool> IsOrthographic{"Orthographic"};
  Setting<float> OrthographicSize{"OrthographicSize", 5};  // half the height that is seen, in units of the world
  Setting<float> FieldOfView{"FieldOfView", 60};           // from the bottom to the top, in degrees
  Setting<float> NearPlane{"NearClipPlane", 0.3f};
  Setting<float> FarPlane{"FarClipPlane", 1000};
  Setting<float> Depth{"Depth"};                         // those with a greater one draw later
  Setting<int> CullingMask{"CullingMask", kEveryLayer};  // a bit for each layer
  Setting<Clearing> ClearMode{"ClearFlags", Clearing::Color};
  Setting<Color> BackgroundColor{"BackgroundColor", {0, 0, 0, 1}};

  // Where it draws; none: onto the screen.
  Asset<RenderTexture> Target{"TargetTexture", Presence::Optional};

  // The first live camera whose object has the main tag, or none.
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
  // Half of what is seen at that distance.
  Vector2 HalfExtent(float distance) const;
};

// The same for something that a camera may see, or that lies flat on the screen: there, without a camera, pixels are
// the world's units.
Vector2 WorldToScreen(const Camera* camera, Vector3 world);
// In the rectangle's own space; none when the point lies beside its plane.
std::optional<Vector2> ScreenToLocal(const Camera* camera, Vector2 screen, const RectTransform& rect);

}  // namespace qs
