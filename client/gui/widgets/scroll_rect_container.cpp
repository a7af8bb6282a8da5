/*
 * Stacks items along one axis and keeps a running length in _height, which positions the next
 * tile, sizes the content and limits scrolling. PutItem and RemoveItem change that length through
 * AppendTile and RemoveTile, which subclasses can override. UpdateContentHeight then applies the
 * total to the scroll view.
 */
#include "client/gui/widgets/scroll_rect_container.h"

#include <algorithm>

template class qs::KnownComponent<qs::widgets::ScrollRectContainer>;

namespace qs::widgets {

void ScrollRectContainer::OnCreated() {
  if (!Content) Content = _scrollView->Content.Get();
  // Kept here because UpdateScrollBarState clears the view's own reference while the bar is
  // hidden.
  _verticalScrollbar = _scrollView->VerticalScrollbar;
}

void ScrollRectContainer::PutItem(const IContainerItem& item) {
  Hang(item, *Content);
  // Must come before the push, since AppendTile recognises the first item by the empty list.
  AppendTile(item.Transform());
  _items.push_back({&item.Transform(), item.Transform().Size().Y});
}

void ScrollRectContainer::AppendTile(RectTransform& tile) {
  // With Space 10 and both spacings on, a first tile of 100 lies at 10, the content becomes 110
  // long and the next tile starts at 120.
  if (_items.empty() && HasSpaceAtStart) _height += Space;
  const bool isVertical = *Axis == qs::Axis::Vertical;
  tile.SetAnchoredPosition(isVertical ? Vector2{0, -_height} : Vector2{_height, 0});
  _height += LengthOf(tile);
  if (isVertical) Content->SetSizeDelta({Content->SizeDelta().X, _height});
  if (HasSpaceAtEnd) _height += Space;
}

void ScrollRectContainer::RemoveItem(const IContainerItem& item) {
  const int index = IndexOf(&item);
  if (index < 0) return;
  // Erased before RemoveTile, which takes an empty list as the sign to give back the starting
  // space.
  _items.erase(_items.begin() + index);
  RemoveTile(item.Transform());
}

void ScrollRectContainer::RemoveTile(const RectTransform& tile) {
  if (_items.empty() && HasSpaceAtStart) _height -= Space;
  _height -= LengthOf(tile);
  if (*Axis == qs::Axis::Vertical) Content->SetSizeDelta({Content->SizeDelta().X, _height});
  if (HasSpaceAtEnd) _height -= Space;
}

void ScrollRectContainer::Clear() {
  _items.clear();
  _height = 0;
}

void ScrollRectContainer::UpdateContentHeight() {
  Content->SetSize(Axis, _height);
  _scrollView->StopMovement();
  // Content that fits the viewport needs no scrolling.
  _scrollView->SetEnabled(_height > LengthOf(Viewport()));
}

void ScrollRectContainer::SetContainerItemDirty(const std::vector<const IContainerItem*>& items) {
  for (const IContainerItem* each : items) {
    const int index = IndexOf(each);
    if (index < 0) continue;
    const float height = each->Transform().Size().Y;
    // Adds just the difference and remembers the new height: an item that grows from 100 to 140
    // adds 40.
    _height += height - std::exchange(_items[index].Height, height);
  }
  UpdateContentHeight();
}

float ScrollRectContainer::GetHeightToFocus(const IContainerItem* item) const {
  float height = 0;
  // Sums the heights from the item back to the first. An index of -1 skips the loop, and an item
  // that no longer exists counts as 0.
  for (int i = IndexOf(item); i >= 0; --i) height += _items[i].Place ? _items[i].Place->Size().Y : 0;
  return height;
}

float ScrollRectContainer::GetScrollPositionToItemAtCenter(const IContainerItem* item) const {
  if (!item) return 0;
  // For the second of three items of 100 in a viewport of 200, without spacing: 200 - 50 - 100 =
  // 50.
  return ClampToContent(GetHeightToFocus(item) - item->Transform().Size().Y / 2 - ViewportHeight() / 2);
}

float ScrollRectContainer::GetScrollPositionToItemAtBottom(const IContainerItem* item) const {
  return item ? ClampToContent(GetHeightToFocus(item) - ViewportHeight()) : 0;
}

void ScrollRectContainer::ScrollTo(float y, bool stopMovement) {
  if (stopMovement) _scrollView->StopMovement();
  Content->SetAnchoredPosition({Content->AnchoredPosition().X, y});
}

void ScrollRectContainer::UpdateScrollBarState() {
  const bool isShown = CanShowScrollBar();
  // Whether the view holds a scrollbar serves as the current state, so nothing is touched unless
  // it changes.
  if (static_cast<bool>(_scrollView->VerticalScrollbar) == isShown) return;
  _scrollView->VerticalScrollbar = isShown ? _verticalScrollbar.Get() : nullptr;
  if (_verticalScrollbar) _verticalScrollbar->Owner().SetActive(isShown);
}

float ScrollRectContainer::LengthOf(const RectTransform& rect) const {
  return *Axis == qs::Axis::Vertical ? rect.Size().Y : rect.Size().X;
}

float ScrollRectContainer::ClampToContent(float position) const {
  // The inner max keeps the upper bound from falling below 0 when the content is shorter than the
  // viewport, as std::clamp requires ordered bounds.
  return std::clamp(position, 0.0f, std::max(0.0f, _height - ViewportHeight()));
}

int ScrollRectContainer::IndexOf(const IContainerItem* item) const {
  const auto found = std::find_if(_items.begin(), _items.end(),
                                  [&](const Item& each) { return item && each.Place == &item->Transform(); });
  return found == _items.end() ? -1 : static_cast<int>(found - _items.begin());
}

}  // namespace qs::widgets
