/*
 * Declares the presenter for CRMs that may mix rewards, products and screens. `Initialize` fills
 * `_options` and `_placeAfterPurchase` once, and the click handlers only read them afterwards. A
 * click then passes through `Choose` and `Perform` to one of the injected commands.
 */
#pragma once

#include <memory>
#include <vector>

#include "client/features/crm/crm_click_result.h"
#include "client/features/crm/popups/ui/selling_crm_presenter.h"

namespace qs::marketing {
class IShowAdsWithRewardsCommand;
}
namespace qs::rewards {
class IAllocatedItemsModel;
}
namespace qs::shop {
class IAppChargeWebCheckoutCommand;
}

namespace qs::crm {

class ICrmEndLocationModel;
class IGameUiCrmCommand;
class IRequestAppTrackingPermissionCommand;

// A CRM whose target gives something, sells something or leads somewhere. If it has several targets, the player gets
// them all or chooses one.
class MultiTargetCrmPresenter final : public SellingCrmPresenter {
 public:
  void Initialize() override;

 protected:
  void ProceedDismiss() override;

 private:
  using Target = std::shared_ptr<api::crm::ICrmTarget>;

  void SetUpOptions(const std::vector<Target>& targets);
  void OnImageClicked();
  void OnOptionClicked(int index);
  // `data` goes to the backend with the click. It is empty for the picture and names the target's
  // id for a button.
  void Choose(const Target& target, CrmClickData data);
  void Perform(const CrmClickResult& click);
  void BuyOrNavigate(const CrmClickResult& click);
  void Navigate(const CrmClickResult& click);
  void ShowProductInformation();

  ICrmEndLocationModel& _endLocation = Inject<ICrmEndLocationModel>();
  IWaitForCrmCommand& _waitForCrm = Inject<IWaitForCrmCommand>();
  IGameUiCrmCommand& _navigation = Inject<IGameUiCrmCommand>();
  IRequestAppTrackingPermissionCommand& _appTracking = Inject<IRequestAppTrackingPermissionCommand>();
  marketing::IShowAdsWithRewardsCommand& _ads = Inject<marketing::IShowAdsWithRewardsCommand>();
  shop::IAppChargeWebCheckoutCommand& _webCheckout = Inject<shop::IAppChargeWebCheckoutCommand>();
  rewards::IAllocatedItemsModel& _allocatedItems = Inject<rewards::IAllocatedItemsModel>();

  // Stays empty if the picture itself is the button.
  std::vector<Target> _options;  // one for each button
  // Only a purchase through `Buy` uses it; the web checkout does not receive it.
  Target _placeAfterPurchase;    // may be null
};

}  // namespace qs::crm
