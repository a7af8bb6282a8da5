#pragma once

#include "base/callback.h"
#include "engine/scene/rect_transform.h"
#include "engine/scene/routine.h"

namespace qs {
class ScrollView;
}

namespace qs::utils {

struct RectTransformExtensions {
  // The point after a share of the way from the rectangle's top left to its bottom right, for what hangs where
  // `relative` does.
  static Vector3 GetRelativePosition(const RectTransform& rect, const RectTransform& relative, float location);
  static Vector3 GetWorldCenterPosition(const RectTransform& rect);

  // For the component that starts it: calls back once this frame is laid out and drawn.
  static Routine ExecuteAfterFrameEnds(Action action);
};

struct ScrollRectExtensions {
  // Scrolls sideways until the element stands where the view does.
  static void SnapToElementHorizontal(ScrollView& view, const RectTransform& element);
};

}  // namespace qs::utils
