#pragma once

#include <memory>

#include "base/container.h"
#include "client/gui/popups/handler.h"

namespace qs::app {
class IUIStateModel;
}
namespace qs::inbox {
class ICrmOutsideInboxModel;
}
namespace qs::offers {
class IDealsMenuModel;
}
namespace qs::wallet {
class ICoinWalletModel;
}

namespace qs::crm {

class CrmAnalyticsModel;
class ICrmItem;
class ICrmModel;
class ICrmTileModel;
class IShowCrmCommand;

// Offers the player something whenever nothing more urgent is to be shown: a CRM, else an item of the inbox, else the
// menu of deals. The backend's CRMs are released only while this handler is enabled.
class CrmItemHandler final : public Object, public popups::IHandler {
 public:
  bool TryExecuteAction() override;
  void Enable() override;
  void Disable() override;
  void Destroy() override { Disable(); }

 private:
  void OnCrmChanged(std::shared_ptr<ICrmItem> item);
  bool HasCrmToShow() const;
  void Show(const std::shared_ptr<ICrmItem>& item);

  IShowCrmCommand& _showCrm = Inject<IShowCrmCommand>();
  ICrmModel& _crmModel = Inject<ICrmModel>();
  inbox::ICrmOutsideInboxModel& _inbox = Inject<inbox::ICrmOutsideInboxModel>();
  ICrmTileModel& _tileModel = Inject<ICrmTileModel>();
  offers::IDealsMenuModel& _dealsMenu = Inject<offers::IDealsMenuModel>();
  CrmAnalyticsModel& _analytics = Inject<CrmAnalyticsModel>();
  wallet::ICoinWalletModel& _coins = Inject<wallet::ICoinWalletModel>();
  app::IUIStateModel& _uiState = Inject<app::IUIStateModel>();
  std::weak_ptr<ICrmItem> _lastOpened;
};

}  // namespace qs::crm
