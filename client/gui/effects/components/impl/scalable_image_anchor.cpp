/*
 * Enlarges a rect by the border of its sprite, less an inset, and can undo this. With a minimum
 * offset of 0, a left border of 10 and an inset of 2, the left edge moves to -8.
 */
#include "client/gui/effects/components/scalable_image_anchor.h"

template class qs::KnownComponent<qs::effects::ScalableImageAnchor>;

namespace qs::effects {

void ScalableImageAnchor::Rescale(bool reset) {
  ResetScale();
  _isRescaled = !reset;
  if (reset) return;
  const auto [left, bottom, right, top] = _image->GetSprite() ? _image->GetSprite()->Border : Vector4();
  Rect().SetOffsetMin(*_originalOffsetMin - Vector2{left, bottom} + *InsetMin);
  Rect().SetOffsetMax(*_originalOffsetMax + Vector2{right, top} - *InsetMax);
}

void ScalableImageAnchor::ResetScale() {
  // Offsets are recorded only while the rect is unscaled. Otherwise repeated calls would enlarge
  // it further and further.
  if (_isRescaled) {
    Rect().SetOffsetMin(_originalOffsetMin);
    Rect().SetOffsetMax(_originalOffsetMax);
  } else {
    _originalOffsetMin = Rect().OffsetMin();
    _originalOffsetMax = Rect().OffsetMax();
  }
}

}  // namespace qs::effects
