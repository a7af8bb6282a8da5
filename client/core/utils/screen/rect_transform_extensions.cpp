/*
 * Converts points between the world space of rectangles and the local space of a parent or a
 * scroll view.
 */
#include "client/core/utils/screen/rect_transform_extensions.h"

#include "engine/ui/scroll_view.h"

namespace qs::utils {

Vector3 RectTransformExtensions::GetRelativePosition(const RectTransform& rect, const RectTransform& relative,
                                                     float location) {
  const auto [bottomLeft, topLeft, topRight, bottomRight] = rect.WorldCorners();
  // Fractions outside 0 to 1 end at the nearer corner.
  const float t = Clamp01(location);
  const Vector3 world(Lerp(topLeft.X, bottomRight.X, t), Lerp(topLeft.Y, bottomRight.Y, t));
  // Without a parent, the result stays in world space.
  return relative.Parent() ? relative.Parent()->ToLocal(world) : world;
}

Vector3 RectTransformExtensions::GetWorldCenterPosition(const RectTransform& rect) {
  const auto corners = rect.WorldCorners();
  // Corners 0 and 2 are opposite, so their midpoint is the centre even of a rotated rectangle.
  return Lerp(corners[0], corners[2], 0.5f);
}

Routine RectTransformExtensions::ExecuteAfterFrameEnds(Action action) {
  co_yield Wait::EndOfFrame();
  action();
}

void ScrollRectExtensions::SnapToElementHorizontal(ScrollView& view, const RectTransform& element) {
  Vector3 content = view.Rect().ToLocal(view.Content->Position());
  // With the content at X = -100 and the element at 250, the content moves to -350, which brings
  // the element to 0.
  content.X -= view.Rect().ToLocal(element.Position()).X;
  view.Content->SetPosition(view.Rect().ToWorld(content));
}

}  // namespace qs::utils
