/*
 * Centres a group of children by moving the object that contains them. An element on a child
 * reports changes to the nearest layout above it, which then measures its active children again
 * and repositions itself.
 */
#include "client/gui/widgets/centered_content_layout.h"

#include <algorithm>
#include <limits>

#include "engine/scene/game_object.h"

template class qs::KnownComponent<qs::widgets::OptimisedLayoutElement>;
template class qs::KnownComponent<qs::widgets::CenteredContentLayout>;

namespace qs::widgets {

void OptimisedLayoutElement::FindLayout() {
  // Starting at the parent keeps an element from reporting to a layout on its own object.
  const GameObject* parent = Owner().Parent();
  _layout = parent ? parent->GetInParents<IOptimizedLayout>() : nullptr;
}

void OptimisedLayoutElement::Notify() {
  if (_layout) _layout->NotifyChildChange(Rect());
}

void CenteredContentLayout::Reposition() {
  constexpr float kLargest = std::numeric_limits<float>::max();
  Vector2 min{kLargest, kLargest};
  Vector2 max{-kLargest, -kLargest};
  for (const auto& child : Owner().Children()) {
    if (!child->IsActive()) continue;
    for (const Vector3 corner : child->Rect().WorldCorners()) {
      // In the container's own space the measured box does not depend on where the container
      // currently is.
      const Vector3 point = Rect().ToLocal(corner);
      min = {std::min(min.X, point.X), std::min(min.Y, point.Y)};
      max = {std::max(max.X, point.X), std::max(max.Y, point.Y)};
    }
  }
  // The bounds are still inverted only if no active child has widened them.
  if (min.X > max.X) return;  // nothing to centre

  // Children that span 20 to 120 have their centre at 70, so the container moves to -70 on that
  // axis.
  const Vector3 position = -(min + (max - min) * 0.5f);
  const Vector3 way = position - Rect().LocalPosition();
  // Skips moves shorter than 0.00001 units, so that repeated notifications do not keep rewriting
  // the same position.
  if (Dot(way, way) >= 1e-10f) Rect().SetLocalPosition(position);
}

}  // namespace qs::widgets
