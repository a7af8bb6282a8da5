#pragma once

#include <memory>

#include "base/callback.h"
#include "client/gui/views/sub_view.h"

namespace qs::assets {
class ICachedTexture;
}

namespace qs::inbox {

class ICrmInboxItem;

// Shows one item of the inbox, in the menu or in a popup. Which subclass that is depends on what the item offers.
class CrmInboxSubView : public views::SubView {
 public:
  using ItemPtr = std::shared_ptr<ICrmInboxItem>;

  // The menu or the popup listens to these.
  Event<> CloseInboxRequested;
  Event<bool> ToggleLoadingRequested;
  Event<const ItemPtr&> OnClickResponseReceived;  // the backend has accepted the click

  // `click` sends the item's click to the backend.
  virtual void SetUpView(ItemPtr item, std::shared_ptr<assets::ICachedTexture> picture, Action click) = 0;

  void CrmItemClickedResponseReceived(ItemPtr item) {
    CrmInboxItem = std::move(item);
    OnClickResponseReceived(CrmInboxItem);
  }
  void RequestCloseInboxView() { CloseInboxRequested(); }
  void DisplayLoader() { ToggleLoadingRequested(true); }
  void StopLoader() { ToggleLoadingRequested(false); }

  ItemPtr CrmInboxItem;
};

}  // namespace qs::inbox
