#pragma once

#include "client/features/inbox/screens/ui/crm_inbox_sub_view_provider.h"
#include "engine/assets/asset_field.h"

namespace qs::inbox {

// The part of the menu that shows the selected item.
class CrmInboxContentView final : public views::SubView {
 public:
  using ItemPtr = std::shared_ptr<ICrmInboxItem>;

  Event<> CloseInboxRequested;
  Event<const ItemPtr&> InboxItemImageClick;
  Event<> CrmItemExpiredOkButtonClicked;

  Ref<widgets::DownloadableImage> Picture{"_crmImage"};
  Ref<Button> CrmButton{"_crmButton"};
  Ref<GameObject> CrmLoadingPanel{"_crmLoadingPanel"};          // until the picture of a selected item has loaded
  Ref<GameObject> GeneralLoadingPanel{"_generalLoadingPanel"};  // while the backend processes something
  Ref<GameObject> PlainView{"_crmViewDefault"};                 // for an item that is only a picture
  Asset<CrmInboxSubViewProvider> SubViewProvider{"_crmInboxSubViewProvider"};
  Ref<GameObject> ExpiredPanel{"_crmItemExpiredPanel"};
  Ref<Button> ExpiredPanelOkButton{"_crmItemExpiredPanelOkButton"};

  void Initialize() override;

  void SetContentActive(bool isCrmLoading);
  void SetLoadingPanel(bool isActive);
  void SetCrmItemExpiredPanelActive(bool isActive);

  bool IsAbout(const ICrmInboxItem& item) const;
  // Keeps the view of an item that a new list has again, with what the player has chosen there. Returns false if the
  // item has no view yet.
  bool TryToKeep(const ItemPtr& item);
  // Removes what the former item showed. The next method shows the new one, once its picture has loaded.
  void SetCurrentCrmInboxItem(ItemPtr item);
  void SetInboxItemView(ItemPtr item, std::shared_ptr<assets::ICachedTexture> picture);

  bool HasCrmSubview() const { return static_cast<bool>(_subView); }
  void CrmItemClickedResponseReceived(const ItemPtr& item);
  void RequestInboxClose() { CloseInboxRequested(); }

 private:
  void OnCrmClicked();
  void OnExpiredOkClicked();
  void DropSubView();

  Handle<CrmInboxSubView> _subView;
  ItemPtr _item;
};

}  // namespace qs::inbox
