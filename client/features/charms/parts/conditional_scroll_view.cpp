/*
 * Compares the sizes of content and view after each frame's updates, and lets the content move
 * elastically only if it overflows.
 */
#include "client/features/charms/parts/conditional_scroll_view.h"

#include "engine/scene/rect_transform.h"

template class qs::KnownComponent<qs::charms::ConditionalScrollView>;

namespace qs::charms {

void ConditionalScrollView::OnLateUpdate() {
  const Vector2 content = Scroll->Content->Size();
  const Vector2 view = Scroll->View().Size();
  // Only enabled axes count, and content of exactly the view's size still fits.
  const bool overflows = (Scroll->Vertical && content.Y > view.Y) || (Scroll->Horizontal && content.X > view.X);
  const bool scrolls = Scroll->Vertical || Scroll->Horizontal;
  // With both axes off, the movement is elastic too.
  Scroll->Movement = overflows || !scrolls ? MovementType::Elastic : MovementType::Clamped;
}

}  // namespace qs::charms
