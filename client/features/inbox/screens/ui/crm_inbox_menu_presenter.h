/*
 * Connects the inbox menu view with the injected inbox model, shop commands, textures and
 * analytics. A changed list goes straight to the view, while refreshing and showing an item are
 * coroutines that may finish after the call that started them.
 */
#pragma once

#include "base/seq.h"
#include "client/features/inbox/screens/ui/crm_inbox_menu_view.h"
#include "client/gui/views/base_presenter.h"

namespace qs::analytics {
class IInteractionAnalyticsModel;
}
namespace qs::assets {
class ITextureDownloadModel;
}
namespace qs::shop {
class IOpenShopCommands;
}

namespace qs::inbox {

class CrmInboxAnalyticsModel;
class ICrmInboxModel;

class CrmInboxMenuPresenter final : public views::BaseClosablePresenter<CrmInboxMenuView> {
 public:
  void Initialize() override;
  void Dispose() override;

 private:
  using ItemPtr = std::shared_ptr<ICrmInboxItem>;

  Task<> Refresh();
  // SetInboxItems also selects an item, so InboxItemSelected may be raised before this call
  // returns.
  void OnItemsChanged(Seq<ItemPtr> items) { View().SetInboxItems(items.ToVector()); }
  void OnItemSelected(const ItemPtr& item);
  // Takes the pointer by value, so the coroutine's own frame keeps the item alive across each
  // suspension, even if the list is replaced meanwhile.
  Task<> Show(ItemPtr item);
  void ShowFailure(int itemId);
  void OnShopClicked();
  void CloseView() override;
  int ItemCount() const;

  ICrmInboxModel& _inbox = Inject<ICrmInboxModel>();
  shop::IOpenShopCommands& _shop = Inject<shop::IOpenShopCommands>();
  assets::ITextureDownloadModel& _textures = Inject<assets::ITextureDownloadModel>();
  errors::IErrorReporter& _errors = Inject<errors::IErrorReporter>();
  app::IRestartManager& _restarts = Inject<app::IRestartManager>();
  CrmInboxAnalyticsModel& _analytics = Inject<CrmInboxAnalyticsModel>();
  analytics::IInteractionAnalyticsModel& _interactions = Inject<analytics::IInteractionAnalyticsModel>();
  ItemPtr _selected;
};

}  // namespace qs::inbox
