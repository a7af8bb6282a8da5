#pragma once

#include <vector>

#include "client/gui/widgets/base_container.h"
#include "engine/ui/scroll_view.h"

namespace qs::widgets {

// A list in a scroll view that tracks the length of its content. After adding all items, call UpdateContentHeight.
class ScrollRectContainer : public BaseContainer {
 public:
  Setting<float> Space{"Space"};
  Setting<qs::Axis> Axis{"Axis"};
  Ref<RectTransform> Content{"Content", Presence::Optional};  // defaults to the scroll view's content
  Setting<bool> HasSpaceAtStart{"_hasSpaceAtStart"};
  Setting<bool> HasSpaceAtEnd{"_hasSpaceAtEnd"};  // after each item

  void PutItem(const IContainerItem& item) override;
  void RemoveItem(const IContainerItem& item);  // leaves a gap
  void Clear() override;                        // leaves the items where they are

  float ViewportHeight() const { return Viewport().Size().Y; }
  float ContentHeight() const { return _height; }
  void UpdateContentHeight();
  // Call this for items whose height has changed.
  void SetContainerItemDirty(const std::vector<const IContainerItem*>& items);

  // The offset of the item's bottom edge, ignoring spacing; 0 if the item is not in the list.
  float GetHeightToFocus(const IContainerItem* item) const;
  // These return a position for ScrollTo.
  float GetScrollPositionToItemAtCenter(const IContainerItem* item) const;
  float GetScrollPositionToItemAtBottom(const IContainerItem* item) const;
  void ScrollTo(float y, bool stopMovement = false);

  bool CanShowScrollBar() const { return ViewportHeight() < _height; }
  void UpdateScrollBarState();

 protected:
  void OnCreated() override;
  virtual void AppendTile(RectTransform& tile);
  virtual void RemoveTile(const RectTransform& tile);

 private:
  struct Item {
    Handle<RectTransform> Place;
    float Height;  // as included in the content's height
  };

  const RectTransform& Viewport() const { return _scrollView->Viewport ? *_scrollView->Viewport : Rect(); }
  float LengthOf(const RectTransform& rect) const;
  float ClampToContent(float position) const;
  int IndexOf(const IContainerItem* item) const;  // -1 if the item is not in the list

  Sibling<ScrollView> _scrollView;
  Handle<Scrollbar> _verticalScrollbar;
  std::vector<Item> _items;
  float _height = 0;
};

}  // namespace qs::widgets
