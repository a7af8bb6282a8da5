/*
 * Shows the selected item, either as a plain picture or through a subview made for its kind. A
 * selection first clears the old content in SetCurrentCrmInboxItem, and SetInboxItemView fills it
 * once the picture is there. Clicks on the picture or in the subview meet in OnCrmClicked, which
 * hands the item to the presenter; the answer returns through CrmItemClickedResponseReceived.
 */
#include "client/features/inbox/screens/ui/crm_inbox_content_view.h"

#include "client/features/crm/crm_kinds.h"
#include "client/features/inbox/crm_inbox_item.h"

namespace qs::inbox {

void CrmInboxContentView::Initialize() {
  ExpiredPanelOkButton->Clicked += {this, &CrmInboxContentView::OnExpiredOkClicked};
  CrmButton->Clicked += {this, &CrmInboxContentView::OnCrmClicked};
  // There is nothing to click until SetInboxItemView has an item.
  CrmButton->Interactable = false;
  GeneralLoadingPanel->SetActive(false);
  SetCrmItemExpiredPanelActive(false);
}

void CrmInboxContentView::SetContentActive(bool isCrmLoading) {
  CrmLoadingPanel->SetActive(isCrmLoading);
  Picture->Owner().SetActive(!isCrmLoading);
}

void CrmInboxContentView::SetLoadingPanel(bool isActive) {
  GeneralLoadingPanel->SetActive(isActive);
  CrmButton->Interactable = !isActive;
}

void CrmInboxContentView::SetCrmItemExpiredPanelActive(bool isActive) {
  ExpiredPanel->SetActive(isActive);
  ExpiredPanelOkButton->Interactable = isActive;
}

bool CrmInboxContentView::IsAbout(const ICrmInboxItem& item) const {
  // Compares ids because a refreshed list can bring a new object for the same item.
  return _item && _item->InboxItemId() == item.InboxItemId();
}

bool CrmInboxContentView::TryToKeep(const ItemPtr& item) {
  const bool hasView = _subView || PlainView->IsActive();
  if (!hasView || !IsAbout(*item)) return false;
  _item = item;
  // The subview holds its own pointer, which would otherwise stay on the object from the old list.
  if (_subView) _subView->CrmInboxItem = item;
  return true;
}

void CrmInboxContentView::SetCurrentCrmInboxItem(ItemPtr item) {
  _item = std::move(item);
  PlainView->SetActive(false);
  GeneralLoadingPanel->SetActive(false);  // the former item showed it
  SetCrmItemExpiredPanelActive(false);
  DropSubView();
}

void CrmInboxContentView::SetInboxItemView(ItemPtr item, std::shared_ptr<assets::ICachedTexture> picture) {
  SetContentActive(false);
  DropSubView();
  _item = std::move(item);
  CrmButton->Interactable = true;
  // Null means that the item has no special view, so the plain picture is shown.
  CrmInboxSubView* const created = SubViewProvider->CreateCrmInboxSubview(*_item, Owner());
  PlainView->SetActive(!created);
  if (!created) return Picture->SetCachedTexture(std::move(picture));

  _subView = created;
  created->Owner().SetSiblingIndex(PlainView->SiblingIndex());  // below the loading panels
  created->SetUpView(_item, std::move(picture), {this, &CrmInboxContentView::OnCrmClicked});
  created->CloseInboxRequested += {this, &CrmInboxContentView::RequestInboxClose};
  created->ToggleLoadingRequested += {this, &CrmInboxContentView::SetLoadingPanel};
  AddSubView(*created);
}

// The removed view may still ask to close the inbox: using an item can change the list, which selects another one.
void CrmInboxContentView::DropSubView() {
  // The member is emptied first, so nothing called during the removal finds the old view through
  // it.
  const Handle<CrmInboxSubView> dropped = std::exchange(_subView, nullptr);
  if (!dropped) return;
  RemoveSubView(*dropped);
  Destroy(dropped->Owner());
}

void CrmInboxContentView::OnCrmClicked() {
  if (!_item) return;
  // Blocks a second click until SetLoadingPanel(false) or a new item enables the button again.
  CrmButton->Interactable = false;
  InboxItemImageClick(_item);
}

void CrmInboxContentView::CrmItemClickedResponseReceived(const ItemPtr& item) {
  // The answer replaces the stored item, so later clicks send the updated one.
  _item = item;
  if (_subView) _subView->CrmItemClickedResponseReceived(item);
  // For an orb, the view itself ends the loading when it has been opened.
  if (crm::KindOf(item->Target()) != crm::CrmTargetKind::RewardPack) SetLoadingPanel(false);
}

void CrmInboxContentView::OnExpiredOkClicked() {
  CrmItemExpiredOkButtonClicked();
  ExpiredPanelOkButton->Interactable = false;
}

}  // namespace qs::inbox
