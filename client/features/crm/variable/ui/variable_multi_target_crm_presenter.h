/*
 * Declares the presenter of the popup that shows a variable CRM's products over an image. The base
 * class keeps the CRM, while the products are kept here, for the view, for purchases and for the
 * comparison popup.
 */
#pragma once

#include "client/features/crm/popups/crm_with_image_presenter.h"
#include "client/features/crm/variable/impl/variable_crm_payload.h"
#include "client/features/crm/variable/ui/variable_multi_target_crm_view.h"

namespace qs::shop {
class IAppChargeWebCheckoutCommand;
}
namespace qs::store {
class IProcessPaymentCommand;
class IStoreModel;
}  // namespace qs::store

namespace qs::crm {

class ICrmProcessEndLocationCommand;

class VariableMultiTargetCrmPresenter final : public CrmWithImagePresenter<VariableMultiTargetCrmView>,
                                              public views::IPayloadReceiver<VariableCrmPayload> {
 public:
  using BaseCrmPresenter::SetPayload;
  // The using declaration above keeps the base class's SetPayload visible, which this overload
  // would otherwise hide.
  void SetPayload(VariableCrmPayload payload) override;
  void Initialize() override;

 private:
  void Buy(int index);
  void ShowProductsInformation();

  // Must keep the order given to the view, because Buy finds the product by the tile's position.
  VariableCrmStoreProducts _products;

  store::IStoreModel& _store = Inject<store::IStoreModel>();
  views::IQuellstarViewManager& _viewManager = Inject<views::IQuellstarViewManager>();
  ICrmProcessEndLocationCommand& _endLocation = Inject<ICrmProcessEndLocationCommand>();
  store::IProcessPaymentCommand& _processPayment = Inject<store::IProcessPaymentCommand>();
  shop::IAppChargeWebCheckoutCommand& _webCheckout = Inject<shop::IAppChargeWebCheckoutCommand>();
};

}  // namespace qs::crm
