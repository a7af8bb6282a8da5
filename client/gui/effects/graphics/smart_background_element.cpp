/*
 * Refits the rectangle horizontally from its parent's width and keeps its vertical anchors and
 * offsets.
 */
#include "client/gui/effects/graphics/smart_background_element.h"

template class qs::KnownComponent<qs::effects::SmartBackgroundElement>;

namespace qs::effects {

void SmartBackgroundElement::Fit() {
  RectTransform& rect = Rect();
  if (!rect.Parent()) return;
  const bool stretches = rect.Parent()->Size().X > MinWidth;
  // For a minimum of 600, a parent 500 wide gives offsets of -300 and 300 around its centre.
  const float overhang = stretches ? 0 : MinWidth / 2;
  rect.SetAnchors({stretches ? 0 : 0.5f, rect.AnchorMin().Y}, {stretches ? 1 : 0.5f, rect.AnchorMax().Y});
  rect.SetOffsetMin({-overhang, rect.OffsetMin().Y});
  rect.SetOffsetMax({overhang, rect.OffsetMax().Y});
}

}  // namespace qs::effects
