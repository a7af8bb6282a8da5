/*
 * Sizes a rectangle from its content or from an aspect ratio. ContentSizeFitter acts when the
 * layout calls SetLayout for an axis, while AspectRatioFitter sets sizes straight from Apply.
 */
#include "engine/ui/fitters.h"

#include <algorithm>

namespace qs {

template class KnownComponent<ContentSizeFitter>;
template class KnownComponent<AspectRatioFitter>;

void ContentSizeFitter::SetLayout(Axis axis) {
  const Fit fit = axis == Axis::Horizontal ? Horizontal : Vertical;
  if (fit == Fit::Unconstrained) return;
  Rect().SetSize(axis, fit == Fit::MinSize ? MinSize(Owner(), axis) : PreferredSize(Owner(), axis));
}

void AspectRatioFitter::Apply() {
  // A size set below can raise OnRectChanged, which calls Apply again; _isApplying ends that
  // recursion.
  if (!IsLive() || _isApplying || AspectRatio <= 0) return;
  _isApplying = true;
  const RectTransform* parent = Rect().Parent();
  const Vector2 size = Rect().Size();
  if (AspectMode == Mode::WidthControlsHeight) {
    Rect().SetSize(Axis::Vertical, size.X / AspectRatio);
  } else if (AspectMode == Mode::HeightControlsWidth) {
    Rect().SetSize(Axis::Horizontal, size.Y * AspectRatio);
  } else if (AspectMode != Mode::None && parent) {
    const Vector2 room = parent->Size();
    const float byWidth = room.X;
    const float byHeight = room.Y * AspectRatio;
    const float width = AspectMode == Mode::FitInParent ? std::min(byWidth, byHeight) : std::max(byWidth, byHeight);
    Rect().Stretch();
    // Stretched anchors make the size relative to the parent: room 200 x 100 with ratio 1 fits as
    // 100 x 100, a delta of (-100, 0).
    Rect().SetSizeDelta(Vector2{width, width / AspectRatio} - room);
  }
  _isApplying = false;
}

}  // namespace qs
