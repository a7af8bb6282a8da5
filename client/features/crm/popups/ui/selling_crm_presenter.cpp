/*
 * Holds what the selling popups share: starting a purchase, opening the product information and
 * clearing the way back. `Buy` either closes the popup and starts the payment, or dismisses it for
 * a purchase that must be resumed first. Callers must check its result if they do anything more
 * after a purchase.
 */
#include "client/features/crm/popups/ui/selling_crm_presenter.h"

#include <utility>

#include "api/shared/records.h"
#include "client/features/crm/payment_complete/payment_complete_location_model.h"
#include "client/features/shop/catalog_product_information_data.h"
#include "client/features/store/process_payment_command.h"
#include "client/features/store/store_model.h"
#include "client/gui/views/quellstar_view_manager.h"
#include "client/gui/views/view_definitions.h"

namespace qs::crm {

bool SellingCrmPresenter::Buy(std::shared_ptr<const CrmStoreProduct> product,
                              std::shared_ptr<api::crm::ICrmTarget> endLocation) {
  if (_store.IsResumptionRequired()) {
    _store.SetResumptionAttempted(false);
    ProceedDismiss();
    return false;
  }
  auto purchase = _store.GetPurchaseProcessor(std::move(product), true);
  CloseSilently();
  // Set before the payment starts, and also if it is null, so that each purchase states its own
  // place to end.
  _paymentCompleteLocation.SetEndLocation(std::move(endLocation));
  _processPayment.Execute(std::move(purchase), true);
  return true;
}

void SellingCrmPresenter::OpenProductInformation(StoreProducts products, Action close) {
  auto data = std::make_shared<shop::CrmCatalogProductInformationData>();
  for (const auto& each : CatalogProducts())
    data->CatalogProducts.push_back({.Product = each, .StoreProduct = nullptr});
  data->RedirectionSource = shop::CatalogInformationRedirectionSource::Crm;
  data->RewardType = api::shared::RewardType::Coins;
  data->CrmStoreProducts = std::move(products);
  data->CrmPayload = Payload();
  // Without a callback the default of the data stays in place.
  if (close) data->CloseViewCallback = std::move(close);
  ViewManager.OpenView(views::ViewDefinitions::CatalogProductInformationView,
                       {.Payload = views::Payload<std::shared_ptr<shop::CatalogProductInformationData>>(data)});
}

// Clears the history of this popup's own layer only.
void SellingCrmPresenter::ForgetWayBack() { ViewManager.ClearHistory(View().ViewDef()->LayerId); }

}  // namespace qs::crm
