#pragma once

#include "engine/scene/rect_transform.h"

namespace qs {

// Which way a value grows on a slider or a scroll bar.
enum class SlideDirection { LeftToRight, RightToLeft, BottomToTop, TopToBottom };

constexpr Axis AxisOf(SlideDirection direction) {
  return direction == SlideDirection::LeftToRight || direction == SlideDirection::RightToLeft ? Axis::Horizontal
                                                                                              : Axis::Vertical;
}
constexpr bool IsReversed(SlideDirection direction) {
  return direction == SlideDirection::RightToLeft || direction == SlideDirection::TopToBottom;
}

// Anchors a part between two fractions of its parent's length, measured in the given direction.
inline void AnchorAlong(RectTransform& part, SlideDirection direction, float from, float to) {
  if (IsReversed(direction)) {
    const float swapped = 1 - from;
    from = 1 - to;
    to = swapped;
  }
  const bool isHorizontal = AxisOf(direction) == Axis::Horizontal;
  part.SetAnchors(isHorizontal ? Vector2{from, 0} : Vector2{0, from}, isHorizontal ? Vector2{to, 1} : Vector2{1, to});
}

// The position of a local point along the track, from 0 to 1 in the given direction. `part` is the handle's length.
inline float ShareAlong(const RectTransform& track, SlideDirection direction, Vector2 point, float part = 0) {
  const Rectangle area = track.LocalRectangle();
  const bool isHorizontal = AxisOf(direction) == Axis::Horizontal;
  const float length = (isHorizontal ? area.Width : area.Height) - part;
  const float passed = (isHorizontal ? point.X - area.X : point.Y - area.Y) - part / 2;
  if (length <= 0) return 0;
  const float share = Clamp01(passed / length);
  return IsReversed(direction) ? 1 - share : share;
}

}  // namespace qs
