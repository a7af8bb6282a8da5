/*
 * Moves the list of objectives to a given item with a tween and keeps the two edge indicators up
 * to date while the list moves. If everything fits, both the movement and the indicators are off.
 */
#include "client/features/missions/progress_pack/screen/ui/mission_progress_pack_scroll_view.h"

#include <algorithm>
#include <cmath>

#include "engine/motion/value_tween.h"

namespace qs::missions {

void MissionProgressPackScrollView::ScrollToFirstCompletedItem(float itemWidth, int totalItemCount, int itemIndex) {
  if (MaxItemCountWithoutScroll >= totalItemCount) {
    _shouldAnimate = false;
    RightEdge->SetActive(false);
    LeftEdge->SetActive(false);
    return;
  }
  _isAnimating = _shouldAnimate = true;
  // Stops at the last full page: with 10 items, 4 of them visible, item 8 skips min(6, 8) = 6.
  const int itemsToSkip = std::min(totalItemCount - MaxItemCountWithoutScroll, itemIndex);
  _target = {-itemWidth * static_cast<float>(itemsToSkip), Content->AnchoredPosition().Y};
  _move.Kill();
  _move = TweenValue(0.0f, 1.0f, ScrollDuration, {this, &MissionProgressPackScrollView::MovePositionToItem})
              .OnComplete({this, [this] { _isAnimating = false; }});
}

// Covers a share of the way that is left, not of the whole way, so the list slows down towards its target.
void MissionProgressPackScrollView::MovePositionToItem(float fraction) {
  const Vector2 position = Content->AnchoredPosition();
  // From 0 towards -600, a fraction of 0.5 gives -300, and 0.75 after that gives -525.
  Content->SetAnchoredPosition(position + (_target - position) * std::clamp(fraction, 0.0f, 1.0f));
}

void MissionProgressPackScrollView::OnLateUpdate() {
  // The velocity covers scrolling without the tween.
  const bool isMoving = _isAnimating || std::hypot(ScrollArea->Velocity.X, ScrollArea->Velocity.Y) > 1e-5f;
  if (_shouldAnimate && isMoving) SetScrollEdgeIndicators();
}

void MissionProgressPackScrollView::SetScrollEdgeIndicators() {
  const float position = ScrollArea->NormalizedPosition(Axis::Horizontal);
  // At 0 only the right edge shows, at 0.5 both, at 1 only the left.
  RightEdge->SetActive(position <= MinRightmostNormalisedPosition);
  LeftEdge->SetActive(position >= MinLeftmostNormalisedPosition);
}

}  // namespace qs::missions
