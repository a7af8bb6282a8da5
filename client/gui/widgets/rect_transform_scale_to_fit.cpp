/*
 * Computes one uniform scale for a content rectangle from a container's size. Fit first lets
 * FindRects fill in the parent or child, then picks which side to compare.
 */
#include "client/gui/widgets/rect_transform_scale_to_fit.h"

#include "engine/scene/game_object.h"

template class qs::KnownComponent<qs::widgets::RectTransformScaleToFit>;

namespace qs::widgets {

void RectTransformScaleToFit::Fit() {
  FindRects();
  RectTransform& content = ContentRect ? *ContentRect : Rect();
  // With a content or child to scale, this object is the container; otherwise it is the content
  // itself.
  const RectTransform* container = ScaleChild || ContentRect ? &Rect() : ContainerRect.Get();
  if (!container) return content.SetLocalScale({1, 1, 1});

  const bool isWidth = ComparesWidths(content.Size(), container->Size());
  const float length = isWidth ? content.Size().X : content.Size().Y;
  // An empty content has no usable ratio, and dividing by it must be avoided.
  if (length == 0) return;
  const float scale = (isWidth ? container->Size().X : container->Size().Y) / length;
  if (scale != content.LocalScale().X) content.SetLocalScale({scale, scale, 1});
}

void RectTransformScaleToFit::FindRects() {
  // Looks the child up once, and again if the reference has become empty.
  if (ScaleChild && !(_hasFoundChild && ContentRect) && Owner().ChildCount() > 0) {
    ContentRect = &Owner().Child(0).Rect();
    _hasFoundChild = true;
  }
  if (ScaleToParent && !(_hasFoundParent && ContainerRect)) {
    ContainerRect = Rect().Parent();
    _hasFoundParent = true;
  }
}

bool RectTransformScaleToFit::ComparesWidths(Vector2 content, Vector2 container) const {
  // Content 200x100 in a 100x100 container is wider. FitInParent compares widths and scales by
  // 0.5; Cover compares heights and scales by 1.
  const bool isWider = content.X / content.Y > container.X / container.Y;
  switch (FittedDimension) {
    case Dimension::Width:
      return true;
    case Dimension::Height:
      return false;
    case Dimension::FitInParent:
      return isWider;
    case Dimension::Cover:
      return !isWider;
  }
  return true;
}

}  // namespace qs::widgets
