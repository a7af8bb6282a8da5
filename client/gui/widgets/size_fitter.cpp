/*
 * Sets a rectangle's height from the lower edge of another one, measured in its own coordinates.
 */
#include "client/gui/widgets/size_fitter.h"

#include <algorithm>

template class qs::KnownComponent<qs::widgets::SizeFitter>;

namespace qs::widgets {

void SizeFitter::Fit() {
  const Vector3 bottomRight = TargetTransform->WorldCorners()[3];
  // A corner at local Y -300 and an offset of 20 give a height of 320, unless the minimum is
  // larger.
  Transform->SetSize(Axis::Vertical, std::max(MinSize->Y, Offset->Y - Transform->ToLocal(bottomRight).Y));
}

}  // namespace qs::widgets
