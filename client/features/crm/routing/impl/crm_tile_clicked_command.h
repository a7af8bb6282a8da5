/*
 * Declares the command behind a click on a CRM tile and the collaborators that it passes the click
 * to. Execute is the single way in and leads to OpenPopup or FollowTarget, and Buy is reached from
 * FollowTarget. The class has no state of its own between clicks; what has to last goes into the
 * models for the end location, the payment location and the store.
 */
#pragma once

#include <memory>

#include "base/container.h"
#include "client/features/crm/crm_tile_clicked_command.h"

namespace qs::account {
class ILoginToSocialAccountsCommand;
}
namespace qs::marketing {
class IShowAdsWithRewardsCommand;
}
namespace qs::shop {
class IAppChargeWebCheckoutCommand;
}
namespace qs::store {
class IProcessPaymentCommand;
class IStoreModel;
}  // namespace qs::store
namespace qs::views {
class IInteractionManager;
}

namespace qs::crm {

struct CrmClickResult;
class ICrmEndLocationModel;
class ICrmProcessEndLocationCommand;
class ICrmTileModel;
class IGameUiCrmCommand;
class IPaymentCompleteLocationModel;
class IRequestAppTrackingPermissionCommand;
class IShowCrmCommand;
class IWaitForCrmCommand;

class CrmTileClickedCommand final : public Object, public ICrmTileClickedCommand {
 public:
  void Execute(std::shared_ptr<ICrmTileData> tileData) override;

 private:
  // The tile is needed only during the call, as the callback keeps the loading process and not the
  // tile.
  void OpenPopup(const ICrmTileData& tileData);
  // Taken by value, so that the click can be moved on to the command that waits for the CRM.
  void FollowTarget(CrmClickResult click);
  void Buy(const CrmClickResult& click);

  ICrmEndLocationModel& _endLocation = Inject<ICrmEndLocationModel>();
  ICrmProcessEndLocationCommand& _processEndLocation = Inject<ICrmProcessEndLocationCommand>();
  IWaitForCrmCommand& _waitForCrm = Inject<IWaitForCrmCommand>();
  marketing::IShowAdsWithRewardsCommand& _showAds = Inject<marketing::IShowAdsWithRewardsCommand>();
  IRequestAppTrackingPermissionCommand& _requestTracking = Inject<IRequestAppTrackingPermissionCommand>();
  IGameUiCrmCommand& _navigate = Inject<IGameUiCrmCommand>();
  account::ILoginToSocialAccountsCommand& _signIn = Inject<account::ILoginToSocialAccountsCommand>();
  shop::IAppChargeWebCheckoutCommand& _webCheckout = Inject<shop::IAppChargeWebCheckoutCommand>();
  store::IStoreModel& _store = Inject<store::IStoreModel>();
  // Written only when a store payment starts, unlike _endLocation, which each followed target
  // sets.
  IPaymentCompleteLocationModel& _paymentLocation = Inject<IPaymentCompleteLocationModel>();
  store::IProcessPaymentCommand& _processPayment = Inject<store::IProcessPaymentCommand>();
  ICrmTileModel& _tiles = Inject<ICrmTileModel>();
  IShowCrmCommand& _showCrm = Inject<IShowCrmCommand>();
  views::IInteractionManager& _interactions = Inject<views::IInteractionManager>();
};

}  // namespace qs::crm
