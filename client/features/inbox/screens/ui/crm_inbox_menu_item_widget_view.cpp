/*
 * Shows one entry of the menu's list: its title, a badge while it is unseen, and whether it is
 * selected. A click reports the entry's position.
 */
#include "client/features/inbox/screens/ui/crm_inbox_menu_item_widget_view.h"

#include "client/features/inbox/crm_inbox_item.h"

template class qs::KnownComponent<qs::inbox::CrmInboxMenuItemWidgetView>;

namespace qs::inbox {
namespace {

constexpr AnimatorHash kHasUnreadEvents = "HasUnreadEvents";
constexpr AnimatorHash kSelected = "Selected";

}  // namespace

void CrmInboxMenuItemWidgetView::Initialize(std::shared_ptr<ICrmInboxItem> item, int index) {
  _item = std::move(item);
  Title->SetText(_item->Title());
  BadgeAnimator->SetBool(kHasUnreadEvents, !_item->Seen());
  // The index is captured once, so the entry must be initialized again if its position changes.
  SelectButton->Clicked += {this, [this, index] { ButtonClicked(index); }};
}

void CrmInboxMenuItemWidgetView::SetSelected(bool isSelected) {
  SelectionAnimator->SetBool(kSelected, isSelected);
  BadgeAnimator->SetBool(kHasUnreadEvents, false);
  // The selected entry can't be clicked again until another one takes its place.
  SelectButton->Interactable = !isSelected;
}

}  // namespace qs::inbox
