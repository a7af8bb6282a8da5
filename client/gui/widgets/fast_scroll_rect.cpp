/*
 * Reports horizontal velocity once the base class has ended a primary-button drag; other buttons
 * are ignored.
 */
#include "client/gui/widgets/fast_scroll_rect.h"

template class qs::KnownComponent<qs::widgets::FastScrollRect>;

namespace qs::widgets {

void FastScrollRect::OnEndDrag(PointerEvent& event) {
  if (event.Button != PointerButton::Primary) return;
  ScrollView::OnEndDrag(event);
  DragOccured(Velocity.X);
}

}  // namespace qs::widgets
