#pragma once

#include "client/features/inbox/screens/ui/crm_inbox_sub_view_provider.h"
#include "client/gui/views/closable_view.h"
#include "engine/assets/asset_field.h"

namespace qs::inbox {

// Shows one item of the inbox in the lobby.
class CrmPopupView final : public views::BaseClosableView {
 public:
  using ItemPtr = std::shared_ptr<ICrmInboxItem>;

  Event<> CloseViewRequested;
  Event<const ItemPtr&> ImageClick;

  Ref<widgets::DownloadableImage> Picture{"_crmImage"};
  Ref<Button> CrmButton{"_crmButton"};
  Ref<GameObject> PlainView{"_crmViewDefault"};  // for an item that is only a picture
  Ref<GameObject> LoadingPanel{"_crmLoadingPanel"};
  Asset<CrmInboxSubViewProvider> SubViewProvider{"_crmInboxSubViewProvider"};

  void Initialize() override;
  void SetView(ItemPtr item, std::shared_ptr<assets::ICachedTexture> picture);
  // The player cannot close the popup while it loads.
  void SetLoadingPanel(bool isActive);
  void CrmItemClickedResponseReceived(const ItemPtr& item);

 private:
  void OnCrmClicked();
  void OnLoadingToggled(bool isLoading);

  Handle<CrmInboxSubView> _subView;
  ItemPtr _item;
  bool _isLoadingRequested = false;  // by the sub-view
};

}  // namespace qs::inbox
