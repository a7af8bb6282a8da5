/*
 * Measures on each scroll event how far the content reaches past the viewport's two horizontal
 * edges, and sets the opacity of the two shades from it.
 */
#include "client/gui/effects/graphics/scroll_view_darkening_component.h"

template class qs::KnownComponent<qs::effects::ScrollViewDarkeningComponent>;

namespace qs::effects {

void ScrollViewDarkeningComponent::OnCreated() {
  _scrollView->ValueChanged += {this, &ScrollViewDarkeningComponent::OnScrolled};
}

void ScrollViewDarkeningComponent::OnScrolled(Vector2) {
  const auto shade = [this](float hidden) {
    return Color().WithAlpha(hidden > 0 ? Clamp01(hidden / ScrollFactor) : 0);
  };
  const RectTransform& viewport = _scrollView->Viewport ? *_scrollView->Viewport : Rect();
  const auto corners = _scrollView->Content->WorldCorners();
  const float bottom = viewport.ToLocal(corners[0]).Y, top = viewport.ToLocal(corners[2]).Y;
  TopImage->SetColor(shade(top));
  // The top edge is at Y 0 in the viewport's space. With a viewport 300 high and the content's
  // bottom at -350, 50 units are hidden, which is an alpha of 0.5 at a factor of 100.
  BottomImage->SetColor(shade(-(bottom + viewport.Size().Y)));
}

}  // namespace qs::effects
