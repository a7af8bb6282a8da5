/*
 * Lets Image build its mesh and then shifts the vertices to slant it. The angles become distances
 * for the whole rectangle, and each vertex takes its share of them.
 */
#include "client/gui/widgets/skewed_image.h"

#include <numbers>

template class qs::KnownComponent<qs::widgets::SkewedImage>;

namespace qs::widgets {
namespace {

constexpr float kClampThreshold = 0.5f;

float TangentOf(float degrees) { return std::tan(degrees * std::numbers::pi_v<float> / 180); }

}  // namespace

void SkewedImage::Draw(VertexBuffer& mesh) {
  Image::Draw(mesh);
  const Rectangle area = Rect().LocalRectangle();
  // ShareAt divides by both sides, so an empty rectangle must not reach it.
  if (area.Width == 0 || area.Height == 0) return;
  // 45 degrees on X with a height of 100 moves a vertex by up to 100 units sideways.
  const Vector2 skew{TangentOf(SkewVector->X) * area.Height, TangentOf(SkewVector->Y) * area.Width};
  for (Vertex& each : mesh.Vertices) {
    each.Position = each.Position + Vector3(skew * ShareAt(each.Position.Flat(), area));
  }
}

Vector2 SkewedImage::ShareAt(Vector2 position, const Rectangle& area) const {
  Vector2 place{(position.X - area.X) / area.Width, (position.Y - area.Y) / area.Height};
  if (Invert) place = Vector2{1, 1} - place;
  // The axes are crossed on purpose: the shift along X depends on the height of the vertex, and
  // the shift along Y on its horizontal place.
  const Vector2 share{Clamp01(place.Y), Clamp01(place.X)};
  if (MirrorDisplacement) {
    return share * Vector2{position.X <= 0.5f ? 1.0f : -1.0f, position.Y <= 0.5f ? -1.0f : 1.0f};
  }
  // Clamp has no effect when MirrorDisplacement is set, because that case has already returned.
  if (!Clamp) return share;
  return share * Vector2{(place.X > kClampThreshold) != InvertClamp ? 1.0f : 0.0f,
                         (place.Y > kClampThreshold) != InvertClamp ? 1.0f : 0.0f};
}

}  // namespace qs::widgets
