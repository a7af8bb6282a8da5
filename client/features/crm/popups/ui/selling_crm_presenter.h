#pragma once

#include <memory>
#include <vector>

#include "client/features/crm/crm_store_product.h"
#include "client/features/crm/popups/crm_with_image_presenter.h"
#include "client/features/crm/popups/ui/multi_target_crm_view.h"

namespace qs::store {
class IProcessPaymentCommand;
class IStoreModel;
}  // namespace qs::store

namespace qs::crm {

class ICrmProcessEndLocationCommand;
class IPaymentCompleteLocationModel;

// The base of the popups that sell the products of a CRM.
class SellingCrmPresenter : public CrmWithImagePresenter<MultiTargetCrmView> {
 protected:
  using StoreProducts = std::vector<std::shared_ptr<const CrmStoreProduct>>;

  // Closes the popup and starts the purchase, which ends at the given place, if any. If an earlier purchase must be
  // resumed first, the popup is dismissed instead and this returns false.
  bool Buy(std::shared_ptr<const CrmStoreProduct> product, std::shared_ptr<api::crm::ICrmTarget> endLocation = nullptr);
  // Opens the popup with the odds of the orbs that the CRM sells. `close` is called when the player goes to the web
  // store from there.
  void OpenProductInformation(StoreProducts products, Action close = nullptr);
  // A later popup must not lead back to this one.
  void ForgetWayBack();

  ICrmProcessEndLocationCommand& EndLocationCommand = Inject<ICrmProcessEndLocationCommand>();
  views::IQuellstarViewManager& ViewManager = Inject<views::IQuellstarViewManager>();

 private:
  store::IStoreModel& _store = Inject<store::IStoreModel>();
  store::IProcessPaymentCommand& _processPayment = Inject<store::IProcessPaymentCommand>();
  IPaymentCompleteLocationModel& _paymentCompleteLocation = Inject<IPaymentCompleteLocationModel>();
};

}  // namespace qs::crm
