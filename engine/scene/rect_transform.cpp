/*
 * Works out where a rectangle lies and how large it is from its anchors, pivot, size delta and
 * parent. Position, rotation, scale and size are computed by walking up the parents on each call,
 * so a change above shows below at once. Changes to anchors or size delta go through Resize, which
 * tells components only if the size really differs.
 */
#include "engine/scene/rect_transform.h"

#include "engine/scene/game_object.h"

namespace qs {
namespace {

Vector3 Divide(Vector3 a, Vector3 b) {
  // An axis scaled to 0 cannot be undone, so it gives 0 and not infinity or NaN.
  const auto safe = [](float value, float by) { return by == 0 ? 0 : value / by; };
  return {safe(a.X, b.X), safe(a.Y, b.Y), safe(a.Z, b.Z)};
}

}  // namespace

const std::shared_ptr<Anchor>& AnchorOf(const RectTransform* rect) { return rect->Owner().GetAnchor(); }

RectTransform* RectTransform::Parent() const {
  GameObject* parent = _owner.Parent();
  return parent ? &parent->Rect() : nullptr;
}

// The point in the parent's space from which AnchoredPosition is measured.
Vector2 RectTransform::AnchorPoint() const {
  const RectTransform* parent = Parent();
  if (!parent) return {};
  const Rectangle area = parent->LocalRectangle();
  const Vector2 at{Lerp(_anchorMin.X, _anchorMax.X, _pivot.X), Lerp(_anchorMin.Y, _anchorMax.Y, _pivot.Y)};
  // With a parent 200 wide and its pivot at 0.5, the area runs from -100 to 100; both anchors at 1
  // give -100 + 200 * 1 = 100, the far edge.
  return area.Min() + area.Size() * at;
}

Vector3 RectTransform::LocalPosition() const { return _anchored + Vector3(AnchorPoint()); }

void RectTransform::SetLocalPosition(Vector3 position) { _anchored = position - Vector3(AnchorPoint()); }

Vector3 RectTransform::ToWorld(Vector3 local) const {
  Vector3 point = local;
  for (const RectTransform* each = this; each; each = each->Parent()) {
    // Scales, then rotates, then moves, one level at a time up to the root. ToLocal undoes these
    // steps in reverse order, so both must change together.
    point = each->LocalPosition() + each->_rotation * (point * each->_scale);
  }
  return point;
}

Vector3 RectTransform::ToLocal(Vector3 world) const {
  const RectTransform* parent = Parent();
  const Vector3 above = parent ? parent->ToLocal(world) : world;
  return Divide(_rotation.Inverse() * (above - LocalPosition()), _scale);
}

void RectTransform::SetPosition(Vector3 world) {
  const RectTransform* parent = Parent();
  SetLocalPosition(parent ? parent->ToLocal(world) : world);
}

Quaternion RectTransform::Rotation() const {
  const RectTransform* parent = Parent();
  return parent ? parent->Rotation() * _rotation : _rotation;
}

void RectTransform::SetRotation(Quaternion world) {
  const RectTransform* parent = Parent();
  _rotation = parent ? parent->Rotation().Inverse() * world : world;
}

Vector3 RectTransform::Scale() const {
  const RectTransform* parent = Parent();
  return parent ? parent->Scale() * _scale : _scale;
}

void RectTransform::SetWorldPlacement(const WorldPlacement& world) {
  SetPosition(world.Position);
  SetRotation(world.Rotation);
  const RectTransform* parent = Parent();
  // A world scale of 3 under a parent scaled by 2 is stored as 1.5.
  _scale = parent ? Divide(world.Scale, parent->Scale()) : world.Scale;
}

void RectTransform::LookAt(Vector3 world, Vector3 up) { SetRotation(Quaternion::LookAt(world - Position(), up)); }

template <class Change>
void RectTransform::Resize(Change change) {
  const Vector2 before = Size();
  change();
  CompareSize(before);
}

void RectTransform::CompareSize(Vector2 before) const {
  if (Size() == before) return;
  NotifyResized();
  // The parent hears of it last, after this object and its stretched descendants.
  if (const GameObject* parent = _owner.Parent()) parent->Tell(&Component::OnChildRectChanged);
}

void RectTransform::NotifyResized() const {
  _owner.Tell(&Component::OnRectChanged);
  for (const auto& child : std::vector(_owner.Children())) {  // copied, since a hook may change the list
    const RectTransform& rect = child->Rect();
    // With equal anchors the size is the size delta alone, so a resized parent leaves that child
    // and its branch as they are.
    if (rect._anchorMin != rect._anchorMax) rect.NotifyResized();
  }
}

void RectTransform::SetAnchors(Vector2 min, Vector2 max) {
  Resize([&] {
    _anchorMin = min;
    _anchorMax = max;
  });
}

void RectTransform::SetPivot(Vector2 pivot) { _pivot = pivot; }

void RectTransform::SetSizeDelta(Vector2 delta) {
  Resize([&] { _sizeDelta = delta; });
}

void RectTransform::SetOffsetMin(Vector2 offset) {
  const Vector2 moved = offset - OffsetMin();
  // Keeps the max edge in place. At width 100 and pivot 0.5, moving the min edge by 20 shifts the
  // position by 10 and cuts the width to 80. The size is set last, so resize hooks see the final
  // position.
  SetAnchoredPosition(AnchoredPosition() + moved * (Vector2{1, 1} - _pivot));
  SetSizeDelta(_sizeDelta - moved);
}

void RectTransform::SetOffsetMax(Vector2 offset) {
  const Vector2 moved = offset - OffsetMax();
  SetAnchoredPosition(AnchoredPosition() + moved * _pivot);
  SetSizeDelta(_sizeDelta + moved);
}

Vector2 RectTransform::Size() const {
  const RectTransform* parent = _anchorMin == _anchorMax ? nullptr : Parent();
  // A parent 400 wide, anchors 0.25 and 0.75 and a delta of -20 give 400 * 0.5 - 20 = 180. Without
  // a parent the delta is the size.
  return parent ? parent->Size() * (_anchorMax - _anchorMin) + _sizeDelta : _sizeDelta;
}

Rectangle RectTransform::LocalRectangle() const {
  const Vector2 size = Size();
  // The pivot is the local origin: width 100 with pivot 0.25 runs from -25 to 75.
  return {-_pivot.X * size.X, -_pivot.Y * size.Y, size.X, size.Y};
}

void RectTransform::SetSize(Axis axis, float size) {
  const Vector2 now = Size();
  Vector2 delta = _sizeDelta;
  // Adds the difference, so it also holds for split anchors: going from 180 to 200 turns a delta
  // of -20 into 0.
  if (axis == Axis::Horizontal) delta.X += size - now.X;
  if (axis == Axis::Vertical) delta.Y += size - now.Y;
  SetSizeDelta(delta);
}

void RectTransform::SetInset(Edge edge, float inset, float size) {
  const bool horizontal = edge == Edge::Left || edge == Edge::Right;
  const float anchor = edge == Edge::Right || edge == Edge::Top ? 1 : 0;
  const auto along = [&](Vector2& vector) -> float& { return horizontal ? vector.X : vector.Y; };
  Vector2 min = _anchorMin, max = _anchorMax, delta = _sizeDelta, position = AnchoredPosition(), pivot = _pivot;
  along(min) = along(max) = anchor;
  along(delta) = size;
  // Measured from the anchored edge to the pivot. For the right edge with inset 10, size 50 and
  // pivot 0.5 it is -10 - 25 = -35, which puts the far side at -10.
  along(position) = anchor == 1 ? -inset - size * (1 - along(pivot)) : inset + size * along(pivot);
  Resize([&] {
    _anchorMin = min;
    _anchorMax = max;
    _sizeDelta = delta;
  });
  SetAnchoredPosition(position);
}

void RectTransform::Stretch() {
  Resize([&] {
    _anchorMin = {0, 0};
    _anchorMax = {1, 1};
    _sizeDelta = {};
  });
  SetAnchoredPosition({});
}

std::array<Vector3, 4> RectTransform::WorldCorners() const {
  const Rectangle area = LocalRectangle();
  return {ToWorld({area.X, area.Y}), ToWorld({area.X, area.YMax()}), ToWorld({area.XMax(), area.YMax()}),
          ToWorld({area.XMax(), area.Y})};
}

void RectTransform::CopyFrom(const RectTransform& other) {
  _rotation = other._rotation;
  _scale = other._scale;
  _pivot = other._pivot;
  _anchored = other._anchored;
  // Anchors and size delta change in one step, so sizes are compared once and no hook sees a
  // half-copied rectangle.
  Resize([&] {
    _anchorMin = other._anchorMin;
    _anchorMax = other._anchorMax;
    _sizeDelta = other._sizeDelta;
  });
}

}  // namespace qs
