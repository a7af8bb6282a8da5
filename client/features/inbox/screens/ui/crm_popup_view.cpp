/*
 * Shows an item either in a sub-view made for it or as a plain picture, under a loading panel that
 * covers the time before SetView and during a click. Clicks from both forms go through
 * OnCrmClicked to ImageClick, and the answer comes back through CrmItemClickedResponseReceived.
 */
#include "client/features/inbox/screens/ui/crm_popup_view.h"

namespace qs::inbox {

void CrmPopupView::Initialize() {
  BaseClosableView::Initialize();
  SetLoadingPanel(true);
  CrmButton->Clicked += {this, &CrmPopupView::OnCrmClicked};
  CrmButton->Interactable = false;
}

void CrmPopupView::SetLoadingPanel(bool isActive) {
  LoadingPanel->SetActive(isActive);
  CloseButton->Owner().SetActive(!isActive);
}

void CrmPopupView::SetView(ItemPtr item, std::shared_ptr<assets::ICachedTexture> picture) {
  _item = std::move(item);
  // Null means that there is no sub-view for this item, and the plain picture is used.
  CrmInboxSubView* const created = SubViewProvider->CreateCrmInboxSubview(*_item, *PlainView->Parent());
  PlainView->SetActive(!created);
  if (created) {
    _subView = created;
    created->Owner().SetSiblingIndex(PlainView->SiblingIndex());  // below the loading panel
    created->SetUpView(_item, std::move(picture), {this, &CrmPopupView::OnCrmClicked});
    created->CloseInboxRequested += {this, [this] { CloseViewRequested(); }};
    created->ToggleLoadingRequested += {this, &CrmPopupView::OnLoadingToggled};
    AddSubView(*created);
  } else {
    Picture->SetCachedTexture(std::move(picture));
  }
  CrmButton->Interactable = true;
  // A sub-view that has asked for loading since the subscription above keeps the panel up;
  // otherwise the flag is false and the panel goes.
  SetLoadingPanel(_isLoadingRequested);
}

void CrmPopupView::OnCrmClicked() {
  // Blocks a second click while the first is being handled.
  CrmButton->Interactable = false;
  ImageClick(_item);
}

void CrmPopupView::CrmItemClickedResponseReceived(const ItemPtr& item) {
  _item = item;
  if (_subView) {
    _subView->CrmItemClickedResponseReceived(item);
  } else {
    // A plain picture has no way to present the answer, so the popup closes.
    CloseViewRequested();
  }
}

void CrmPopupView::OnLoadingToggled(bool isLoading) {
  _isLoadingRequested = isLoading;
  SetLoadingPanel(isLoading);
  if (_subView) _subView->Owner().SetActive(!isLoading);
}

}  // namespace qs::inbox
