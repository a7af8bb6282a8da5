/*
 * Takes a list of items, makes the selection itself and reports back through events. The listener
 * answers InboxItemSelected with SetInboxItemView or ShowFailedToLoadPanel. Initialize hooks up
 * the buttons and shows the loading panel, which stays until the first SetInboxItems.
 */
#pragma once

#include <vector>

#include "client/features/inbox/screens/ui/crm_inbox_content_view.h"
#include "client/features/inbox/screens/ui/crm_inbox_menu_item_widget_view.h"
#include "client/features/inbox/screens/ui/curve_scroll_container.h"
#include "client/gui/views/closable_view.h"

namespace qs::inbox {

// The inbox: its items at the side, and the selected one beside them.
class CrmInboxMenuView final : public views::BaseClosableView {
 public:
  using ItemPtr = std::shared_ptr<ICrmInboxItem>;

  // Raised by a new list as well as by a click, but not if the content view keeps what it already
  // shows for the item.
  Event<const ItemPtr&> InboxItemSelected;
  // Carries the selected item, and isn't raised without one.
  Event<const ItemPtr&> ReloadButtonClicked;
  Event<> ShopButtonClicked;

  Ref<RectTransform> ItemContainer{"_itemContainterTransform"};
  Ref<CurveScrollContainer> ScrollContainer{"_curveScrollContainer"};
  Ref<CrmInboxContentView> ContentView{"_contentView"};
  TemplateRef<CrmInboxMenuItemWidgetView> ItemTemplate{"_itemWidgetViewTemplate"};
  Ref<GameObject> SideBar{"_bodyContainer"};
  Ref<GameObject> UpToDatePanel{"_upToDatePanel"};  // for an empty inbox
  Ref<GameObject> FailedToLoadPanel{"_failedToLoadPanel"};
  Ref<GameObject> LoadingPanel{"_loadingPanel"};
  Ref<Button> ShopButton{"_shopButton"};
  Ref<Button> ReloadButton{"_reloadButton"};

  void Initialize() override;

  // Keeps the selected item and its view, if it is still listed.
  void SetInboxItems(const std::vector<ItemPtr>& items);
  void SetInboxItemView(std::shared_ptr<assets::ICachedTexture> picture);
  void ShowFailedToLoadPanel();
  void CrmInboxItemExpiredClicked();

 private:
  void SetContentActive(bool shouldShowSideBar, bool isLoading, bool isCrmLoading);
  int FindIndexToSelect();
  void Select(int index);
  void OnItemClicked(int index);
  void OnReloadClicked();

  // In the order of the items, so a widget's index is also its place here.
  std::vector<Handle<CrmInboxMenuItemWidgetView>> _widgets;
  Handle<CrmInboxMenuItemWidgetView> _selected;
  // Updated only when a new list replaces a selected widget, so it can lag behind _selected.
  int _selectedItemId = -1;
  // An empty list leaves this true, because SetInboxItems returns before FindIndexToSelect clears
  // it.
  bool _isFirstLoad = true;
};

}  // namespace qs::inbox
