#pragma once

#include "base/callback.h"
#include "engine/scene/rect_transform.h"
#include "engine/scene/routine.h"

namespace qs {
class ScrollView;
}

namespace qs::utils {

struct RectTransformExtensions {
  // Returns the point at fraction `location` along the diagonal from the top left to the bottom right of `rect`, in the
  // space of the parent of `relative`.
  static Vector3 GetRelativePosition(const RectTransform& rect, const RectTransform& relative, float location);
  static Vector3 GetWorldCenterPosition(const RectTransform& rect);

  // A routine that calls back once this frame is laid out and drawn. The calling component must start it.
  static Routine ExecuteAfterFrameEnds(Action action);
};

struct ScrollRectExtensions {
  // Scrolls horizontally until the element is aligned with the view's position.
  static void SnapToElementHorizontal(ScrollView& view, const RectTransform& element);
};

}  // namespace qs::utils
