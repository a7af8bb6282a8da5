/*
 * Lays out the ladder's scrolling list and animates its content and the cursor beside it.
 * UpdateContentSize starts the Resize routine, which measures at the end of the frame and hands
 * the cursor target's height to MoveCursor. From there ScrollTo turns heights into content offsets
 * through LadderScroll. The three awaitable scrolls skip this path and go straight to MoveContent,
 * using the heights as they stand. Two flags carry a request over the time in which the list is
 * hidden.
 */
#include "client/features/zarnel/tiers/ladder/rewards_list_container_view.h"

#include <utility>

#include "client/features/zarnel/tiers/ladder/ui/ladder_scroll.h"
#include "engine/motion/rect_tweens.h"

template class qs::KnownComponent<qs::zarnel::RewardsListContainerView>;

namespace qs::zarnel {

void RewardsListContainerView::CreateBottomSpaceObject(bool hasExtraTiers) {
  _bottomSpace = &AddSpace(hasExtraTiers ? ExtraTiersBottomSpace : BottomSpace);
}

GameObject& RewardsListContainerView::AddSpace(const TemplateRef<GameObject>& original) {
  GameObject& space = original.Create(&GetContentPanel());
  AddContainerItem(widgets::ContainerItem(space));
  return space;
}

void RewardsListContainerView::UpdateContentSize(bool repositionScroll) {
  // A loading screen may hide the list before the frame ends. The work is then done when the list shows again.
  _needsRepositionContent = true;
  if (!IsLive()) return;
  // Merged with |= so that a later call with false, like the one in OnEnabled, does not drop a
  // scroll still owed.
  _shouldRepositionScroll |= repositionScroll;
  StartRoutine(Resize());
}

void RewardsListContainerView::OnEnabled() {
  if (_needsRepositionContent) UpdateContentSize(false);
}

Routine RewardsListContainerView::Resize() {
  co_yield Wait::EndOfFrame();
  ListContainer->UpdateContentHeight();
  const float height = ListContainer->GetHeightToFocus(_cursorTarget.Get());
  co_yield Wait::EndOfFrame();
  // Cleared only after both waits: if hiding the list cuts the routine short, the flag stays set
  // and OnEnabled starts over.
  _needsRepositionContent = false;
  MoveCursor(height, std::exchange(_shouldRepositionScroll, false));
}

void RewardsListContainerView::MoveCursor(float height, bool repositionScroll) {
  const Vector2 size{ProgressCursor->Size().X, height};
  // An unchanged size ends here, without a scroll even if one was asked for.
  if (size == _cursorSize) return;
  _cursorSize = size;
  _activeTweens.push_back(TweenSizeDelta(*ProgressCursor, size, AutoScrollDuration).SetEase(Easing::OutBack));
  if (!repositionScroll) return;
  ScrollTo(height, 0);
  if (_scrollTarget) ScrollTo(ListContainer->GetHeightToFocus(_scrollTarget.Get()), AutoScrollDuration / 2);
}

void RewardsListContainerView::ScrollTo(float height, float delay) {
  // The space below counts only when a scroll target is set. If no offset comes back, the height
  // already lies in the upper half of the first page and the list stays put.
  const float spaceBelow = _scrollTarget && _bottomSpace ? _bottomSpace->Rect().Size().Y : 0;
  if (const auto offset = Measure().OffsetToMiddle(height, spaceBelow)) {
    _activeTweens.push_back(MoveContent(*offset, AutoScrollDuration, delay));
  }
}

Task<> RewardsListContainerView::SetViewToDefaultState(const RewardItemView& item, CancellationToken cancellation) {
  return ScrollToTopOf(item, 0.5f, std::move(cancellation));
}

Task<> RewardsListContainerView::BackToDefaultView(const RewardItemView& item, CancellationToken cancellation) {
  return ScrollToTopOf(item, 1, std::move(cancellation));
}

Task<> RewardsListContainerView::SetViewToFirstTimeIntro(CancellationToken cancellation) {
  return MoveContent(Measure().MaxOffset(), IntroScrollDuration, 1).ToTask(std::move(cancellation));
}

Task<> RewardsListContainerView::ScrollToTopOf(const RewardItemView& item, float delay,
                                               CancellationToken cancellation) {
  // GetHeightToFocus reaches to the item's bottom edge, so the item's own height is taken off to
  // get its top: 600 - 100 gives 500.
  const float top = ListContainer->GetHeightToFocus(&item) - item.Rect().Size().Y;
  return MoveContent(Measure().OffsetToTop(top), DefaultScrollDuration, delay).ToTask(std::move(cancellation));
}

LadderScroll RewardsListContainerView::Measure() const {
  return {ListContainer->ViewportHeight(), ListContainer->ContentHeight()};
}

Tween RewardsListContainerView::MoveContent(float offset, float seconds, float delay) {
  RectTransform& content = *MilestonesScrollRect->Content;
  return TweenAnchoredPosition(content, {content.AnchoredPosition().X, offset}, seconds).SetDelay(delay);
}

void RewardsListContainerView::Dispose() {
  // The tweens behind the tasks are not in this list; their cancellation tokens end them.
  for (const Tween& each : std::exchange(_activeTweens, {})) each.Kill();
}

}  // namespace qs::zarnel
