/*
 * Switches the content of a scroll view between two sets of anchors and pivot, depending on
 * whether it overflows. OnCreated stores the original set before OnLateUpdate first overwrites it,
 * and OnLateUpdate decides again at each call, so a change of size takes effect by itself.
 */
#include "client/features/collectables/wildcards/ui/conditional_scroll_view_content_alignment.h"

namespace qs::collectables {

bool ConditionalScrollViewContentAlignment::IsInScrollMode() const {
  // With both directions off there is no overflow to measure, and the original alignment stays.
  if (!ScrollRect->Horizontal && !ScrollRect->Vertical) return true;
  const Vector2 content = ScrollRect->Content->Size();
  const Vector2 view = ScrollRect->View().Size();
  // Equal sizes count as fitting: content 800 wide in a view of 800 does not scroll, at 801 it
  // does.
  return (ScrollRect->Horizontal && content.X > view.X) || (ScrollRect->Vertical && content.Y > view.Y);
}

void ConditionalScrollViewContentAlignment::OnCreated() {
  const RectTransform& content = *ScrollRect->Content;
  _defaultAnchorMin = content.AnchorMin();
  _defaultAnchorMax = content.AnchorMax();
  _defaultPivot = content.Pivot();
}

void ConditionalScrollViewContentAlignment::OnLateUpdate() {
  RectTransform& content = *ScrollRect->Content;
  const bool scrolls = IsInScrollMode();
  content.SetAnchors(scrolls ? _defaultAnchorMin : *NonScrollAnchorMin,
                     scrolls ? _defaultAnchorMax : *NonScrollAnchorMax);
  content.SetPivot(scrolls ? _defaultPivot : *NonScrollPivot);
}

}  // namespace qs::collectables
