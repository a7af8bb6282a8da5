/*
 * Runs the popup that sells a variable CRM's products. SetPayload splits the payload between the
 * base class and this one, and has to precede Initialize, which reads both halves. A click on a
 * tile arrives as a position in the product list and leads to the web checkout, to an earlier
 * purchase that must be resumed, or to a new store payment.
 */
#include "client/features/crm/variable/ui/variable_multi_target_crm_presenter.h"

#include "api/crm/records.h"
#include "client/features/crm/crm_click_result.h"
#include "client/features/crm/variable/variable_crm_product_information_data.h"
#include "client/features/shop/webstore/app_charge_web_checkout_command.h"
#include "client/features/store/process_payment_command.h"
#include "client/features/store/store_model.h"
#include "client/gui/views/quellstar_view_manager.h"
#include "client/gui/views/view_definitions.h"

namespace qs::crm {

void VariableMultiTargetCrmPresenter::SetPayload(VariableCrmPayload payload) {
  // The two moves take different members of the payload, so the second is still valid after the
  // first.
  BaseCrmPresenter::SetPayload(std::move(payload.Crm));
  _products = std::move(payload.CrmStoreProducts);
}

void VariableMultiTargetCrmPresenter::Initialize() {
  CrmWithImagePresenter::Initialize();
  View().SetupView(Crm()->DeliveryMethod()->InternalName, _products);
  View().ProductsInformationClicked += {this, &VariableMultiTargetCrmPresenter::ShowProductsInformation};
  View().OptionClicked += {this, &VariableMultiTargetCrmPresenter::Buy};
}

void VariableMultiTargetCrmPresenter::Buy(int index) {
  _viewManager.ClearHistory(View());
  // The position counts from 0, and at() throws if it is outside the list, such as 3 with three
  // products.
  const auto& product = _products.at(index);
  if (product->IsAppChargeCheckoutProduct) {
    _webCheckout.Execute(*product);
    Payload()->ClickCrm();
    CloseView();
  } else if (_store.IsResumptionRequired()) {
    _store.SetResumptionAttempted(false);  // has the player asked again to finish the earlier purchase
    // Returns without a new purchase, a CRM click or the end location command below.
    return ProceedDismiss();
  } else {
    auto purchase = _store.GetPurchaseProcessor(product, true);
    CloseSilently();
    _processPayment.Execute(std::move(purchase), true);
    Payload()->ClickCrm();
  }
  _endLocation.Execute();  // the click has recorded it
}

void VariableMultiTargetCrmPresenter::ShowProductsInformation() {
  auto data = std::make_shared<VariableCrmProductInformationData>();
  // InboxPayload stays null, so the comparison popup pays by itself and clicks this same CRM
  // payload. CloseCrm lets it close this popup after a web checkout.
  data->Products = _products;
  data->CrmPayload = Payload();
  data->CloseCrm = {this, &VariableMultiTargetCrmPresenter::CloseView};
  _viewManager.OpenView(views::ViewDefinitions::VariableCrmProductInformationView, {.Payload = views::Payload(data)});
}

}  // namespace qs::crm
