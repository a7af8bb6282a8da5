/*
 * Builds a widget for each inbox item, decides which one is selected and switches between the
 * panels. SetInboxItems replaces all widgets and selects one by index, and a click ends in the
 * same Select. SetInboxItemView and ShowFailedToLoadPanel act on whichever item is selected when
 * they are called, and do nothing if there is none.
 */
#include "client/features/inbox/screens/ui/crm_inbox_menu_view.h"

#include <algorithm>

#include "client/features/inbox/crm_inbox_item.h"

namespace qs::inbox {

void CrmInboxMenuView::Initialize() {
  BaseClosableView::Initialize();
  SetContentActive(false, true, false);
  ShopButton->Clicked += {this, [this] { ShopButtonClicked(); }};
  ReloadButton->Clicked += {this, &CrmInboxMenuView::OnReloadClicked};
  ContentView->CloseInboxRequested += {this, &CrmInboxMenuView::OnCloseButtonClick};
}

// Each call first undoes ShowFailedToLoadPanel, by hiding the failure panel and activating the
// content again. isLoading wins over the side bar: (true, true, false) shows only the loading
// panel, while (false, false, false) shows the panel for an empty inbox.
void CrmInboxMenuView::SetContentActive(bool shouldShowSideBar, bool isLoading, bool isCrmLoading) {
  FailedToLoadPanel->SetActive(false);
  SideBar->SetActive(shouldShowSideBar && !isLoading);
  UpToDatePanel->SetActive(!shouldShowSideBar && !isLoading && !isCrmLoading);
  LoadingPanel->SetActive(isLoading);
  ContentView->Owner().SetActive(true);
  ContentView->SetContentActive(isCrmLoading);
}

void CrmInboxMenuView::SetInboxItems(const std::vector<ItemPtr>& items) {
  // The id outlives the widgets that are destroyed below. With no selection the former id stays,
  // so an item can be found again even after an empty list in between.
  if (_selected) _selectedItemId = _selected->CrmInboxItem()->InboxItemId();
  _selected = nullptr;
  for (const auto& each : _widgets) Destroy(each->Owner());
  _widgets.clear();
  SetContentActive(!items.empty(), false, !items.empty());
  if (items.empty()) return ContentView->SetCurrentCrmInboxItem(nullptr);

  CurveScrollContainer::Items column;
  for (const ItemPtr& each : items) {
    auto& widget = ItemTemplate.Create(&ItemContainer->Owner());
    // The size before the push is this widget's own position, 0 for the first and 1 for the
    // second, which is how Select looks it up.
    widget.Initialize(each, static_cast<int>(_widgets.size()));
    widget.ButtonClicked += {this, &CrmInboxMenuView::OnItemClicked};
    _widgets.emplace_back(&widget);
    column.emplace_back(widget.ContainerItem);
  }
  ScrollContainer->Initialize(std::move(column));
  const int index = FindIndexToSelect();
  ScrollContainer->SetItemFocus(index);
  Select(index);
}

// The first list that isn't empty selects its first unseen item, later ones the item with the
// remembered id, and both fall back to 0. On first load, seen, seen, unseen gives 2.
int CrmInboxMenuView::FindIndexToSelect() {
  const bool isFirstLoad = std::exchange(_isFirstLoad, false);
  const auto found = std::ranges::find_if(_widgets, [&](const auto& each) {
    const ICrmInboxItem& item = *each->CrmInboxItem();
    return isFirstLoad ? !item.Seen() : item.InboxItemId() == _selectedItemId;
  });
  return found == _widgets.end() ? 0 : static_cast<int>(found - _widgets.begin());
}

void CrmInboxMenuView::Select(int index) {
  // Both are copies, because the calls into ContentView can lead back to SetInboxItems, which
  // clears _widgets. _selected is set before those calls, so that the comparison after them can
  // tell whether this happened.
  const Handle<CrmInboxMenuItemWidgetView> widget = _widgets.at(index);
  const ItemPtr item = widget->CrmInboxItem();
  _selected = widget;
  const bool hasView = ContentView->TryToKeep(item);
  if (!hasView) ContentView->SetCurrentCrmInboxItem(item);
  // Leaving a used item may remove it from the inbox. The new list has then selected an item already.
  if (_selected != widget) return;
  widget->SetSelected(true);
  // The content's loading state is only for an unseen item whose view wasn't kept.
  SetContentActive(true, false, !hasView && !item->Seen());
  if (!hasView) InboxItemSelected(item);
}

void CrmInboxMenuView::OnItemClicked(int index) {
  if (_selected) _selected->SetSelected(false);
  Select(index);
}

void CrmInboxMenuView::OnReloadClicked() {
  if (!_selected) return;
  SetContentActive(true, false, true);
  ReloadButtonClicked(_selected->CrmInboxItem());
}

void CrmInboxMenuView::SetInboxItemView(std::shared_ptr<assets::ICachedTexture> picture) {
  if (_selected) ContentView->SetInboxItemView(_selected->CrmInboxItem(), std::move(picture));
}

void CrmInboxMenuView::ShowFailedToLoadPanel() {
  if (!_selected) return;
  // Has to come first, since it hides the failure panel and activates the content, which the next
  // two lines reverse.
  SetContentActive(true, false, false);
  ContentView->Owner().SetActive(false);
  FailedToLoadPanel->SetActive(true);
}

void CrmInboxMenuView::CrmInboxItemExpiredClicked() {
  ContentView->SetCrmItemExpiredPanelActive(true);
  SetContentActive(true, false, false);
}

}  // namespace qs::inbox
