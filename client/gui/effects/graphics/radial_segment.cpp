/*
 * Draws a sector of a ring as two rows of vertices and tests touches against the same shape.
 * Drawing and child placement convert the segment's own angles to plane angles through the origin
 * and the direction, and the raycast applies the inverse. Marking the segment dirty also sets a
 * flag, which the late update clears as it places the children, so several changes in a frame cost
 * one alignment.
 */
#include "client/gui/effects/graphics/radial_segment.h"

#include <algorithm>
#include <utility>

#include "client/core/utils/math_utils.h"
#include "client/gui/effects/graphics/impl/angles.h"
#include "engine/ui/canvas.h"

template class qs::KnownComponent<qs::effects::RadialSegment>;

namespace qs::effects {
namespace {

constexpr float kFullTurn = 360;

float GetNormalizedPosition(std::size_t index, std::size_t total) {
  return total < 2 ? 0.5f : static_cast<float>(index) / static_cast<float>(total - 1);
}

}  // namespace

void RadialSegment::SetInnerRadius(float radius) {
  if (!utils::MathUtils::IsNearly(radius, _innerRadius)) _innerRadius = std::min(radius, *_outerRadius);
}

void RadialSegment::SetOuterRadius(float radius) {
  if (!utils::MathUtils::IsNearly(radius, _outerRadius)) _outerRadius = std::max(radius, *_innerRadius);
}

void RadialSegment::SetStartAngle(float degrees) {
  if (!utils::MathUtils::IsNearly(degrees, _startAngle)) _startAngle = std::clamp(degrees, 0.0f, kFullTurn);
}

void RadialSegment::SetSweepAngle(float degrees) {
  if (!utils::MathUtils::IsNearly(degrees, _sweepAngle)) _sweepAngle = std::clamp(degrees, 0.0f, kFullTurn);
}

void RadialSegment::SetNewValues(float innerRadius, float outerRadius, float startAngle, float sweepAngle) {
  // Going from radii 0.5 and 1 to 1.2 and 2 leaves the inner one at 1, because the outer one is
  // still 1 at this step.
  SetInnerRadius(innerRadius);
  SetOuterRadius(outerRadius);
  SetStartAngle(startAngle);
  SetSweepAngle(sweepAngle);
  // Runs even if the setters found their values nearly unchanged and assigned nothing.
  MarkDirty();
}

void RadialSegment::MarkDirty() {
  Graphic::MarkDirty();
  _mustAlignChildren = true;
}

void RadialSegment::OnCreated() { _injector = Owner().Get<IInjectUIVertexData>(); }

void RadialSegment::OnLateUpdate() {
  // The flag is cleared before the work, so a change made while the children are placed is kept
  // for the next frame.
  if (std::exchange(_mustAlignChildren, false)) AutoAlignChildRectTransforms();
}

float RadialSegment::MinRectSize() const { return std::min(Rect().Size().X, Rect().Size().Y) / 2; }

float RadialSegment::GetOriginOffset() const {
  switch (*RadialOrigin) {
    case ArcOrigin::Top:
      return 90;
    case ArcOrigin::Bottom:
      return 270;
    case ArcOrigin::Left:
      return 180;
    case ArcOrigin::Right:
      break;
  }
  return 0;
}

Vector2 RadialSegment::PolarToCartesian(float radius, float angle) const {
  return angles::Direction(ToPlaneAngle(angle)) * (MinRectSize() * radius);
}

void RadialSegment::Draw(VertexBuffer& buffer) {
  if (!Sprite) return;
  // A sweep of 95 at 0.1 steps per degree gives 10 steps. The minimum of one keeps the division
  // below valid when the sweep is 0.
  const int steps = std::max(1, static_cast<int>(std::ceil(_sweepAngle * MeshResolution)));
  for (const float ring : {0.0f, 1.0f}) {
    for (int i = 0; i <= steps; ++i) {
      const float angle = _startAngle + static_cast<float>(i) / static_cast<float>(steps) * _sweepAngle;
      const Vector2 uv = GetUV(ring, angle);
      Vertex vertex{PolarToCartesian(ring == 0 ? _innerRadius : _outerRadius, angle), *Tint, {uv.X, uv.Y}};
      if (_injector) _injector->InjectUIVertexData(vertex);
      buffer.Vertices.push_back(vertex);
    }
  }
  for (int inner = 0; inner < steps; ++inner) {
    // A row has one vertex more than there are steps, so the outer row starts at steps + 1. Nine
    // steps make 20 vertices and 18 triangles.
    const int outer = steps + 1 + inner;
    buffer.AddTriangle(inner, outer, inner + 1);
    buffer.AddTriangle(inner + 1, outer, outer + 1);
  }
}

Vector2 RadialSegment::GetUV(float ring, float angle) const {
  const Vector4 area = Sprite ? Sprite->OuterUv() : Vector4{0, 0, 1, 1};
  const auto inSprite = [&](Vector2 point) {
    return Vector2{Lerp(area.X, area.Z, Clamp01(point.X)), Lerp(area.Y, area.W, Clamp01(point.Y))} * *UvTiling;
  };
  switch (*UvMode) {
    case UVMode::Linear:
      return inSprite(LinearUVMap(ring, angle));
    case UVMode::Radial:
      return inSprite(RadialUVMap(ring, angle));
    case UVMode::Polar:
      return inSprite(PolarUVMapping(ring, angle));
  }
  return {};
}

Vector2 RadialSegment::LinearUVMap(float ring, float angle) const {
  // Start 30 and sweep 90 put the angle 75 at 0.5. Without the test, an empty sweep would divide
  // by zero.
  return {_sweepAngle == 0 ? 0 : (angle - _startAngle) / _sweepAngle, ring};
}

// The last column of a full circle shows the end of the sprite, not its start again.
Vector2 RadialSegment::RadialUVMap(float ring, float angle) const {
  const bool closesCircle =
      angles::Wrap(_sweepAngle) == 0 && utils::MathUtils::IsNearly(angle, _startAngle + _sweepAngle);
  // The sweep does not stretch the sprite here: start 30 and angle 120 give 0.25 for any sweep
  // that reaches that far.
  return {closesCircle ? 1 : angles::Wrap(angle - _startAngle) / kFullTurn, ring};
}

Vector2 RadialSegment::PolarUVMapping(float ring, float angle) {
  // Ring 0 cancels the direction and leaves the centre. X is mirrored because, with the origin at
  // the left and a clockwise direction, the angle a lies at 180 - a in the plane, which is (-cos
  // a, sin a). With those settings the sprite appears upright.
  return Vector2{0.5f, 0.5f} + angles::Direction(angle) * Vector2{-ring, ring} / 2;
}

bool RadialSegment::IsHit(Vector2 screenPoint) const { return Raycast(screenPoint, CameraOf(Owner())); }

bool RadialSegment::Raycast(Vector2 screenPoint, const Camera* camera) const {
  constexpr float kSmallestSweep = 0.01f;
  const auto point = ScreenToLocal(camera, screenPoint, Rect());
  // The size must be checked before the division that follows.
  if (_sweepAngle <= kSmallestSweep || !point || MinRectSize() <= 0) return false;
  const float radius = point->Length() / MinRectSize();
  if (radius < _innerRadius || radius > _outerRadius) return false;
  // Undoes ToPlaneAngle; the sign is its own inverse. With the origin at the left and a clockwise
  // direction, a point straight above the pivot gives -(90 - 180) = 90.
  return IsAngleInsideArc(angles::Wrap(GetRadialDirection() * (angles::Of(*point) - GetOriginOffset())));
}

bool RadialSegment::IsAngleInsideArc(float angle) const {
  // The ends of a full circle wrap to the same angle, and the comparison below would accept almost
  // nothing.
  if (_sweepAngle >= kFullTurn) return true;
  const float start = angles::Wrap(_startAngle), end = angles::Wrap(_startAngle + _sweepAngle);
  // An arc that passes 360 has its end before its start: start 300 and sweep 120 end at 60, so 350
  // and 30 are inside and 180 is not.
  return start <= end ? angle >= start && angle <= end : angle >= start || angle <= end;
}

void RadialSegment::AutoAlignChildRectTransforms() {
  for (std::size_t i = 0; i < Containers.size(); ++i) {
    RectTransform* child = Containers[i].Get();
    if (!child) continue;
    // Three containers over a sweep of 90 stand at 0, 45 and 90 degrees from the start, and a
    // single one stands in the middle. An empty entry is skipped but keeps its place in the
    // spacing.
    const float angle = _startAngle + _sweepAngle * GetNormalizedPosition(i, Containers.size());
    const Vector3 foot = Rect().ToWorld(PolarToCartesian(_innerRadius, angle));
    child->SetPosition({foot.X, foot.Y, Rect().Position().Z});
    // An unrotated object points up, which is 90 degrees in the plane, so that much is taken off.
    child->SetEuler({0, 0, ToPlaneAngle(angle) - 90});
    child->SetSizeDelta({child->SizeDelta().X, MinRectSize() * (_outerRadius - _innerRadius)});
  }
}

}  // namespace qs::effects
