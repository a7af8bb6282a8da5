/*
 * Loads an item's products, shows them and turns the chosen one into a sale. ShowProducts fills
 * _products, ClickOption picks one of them, the view sends the click, and ReactToClickResponse
 * sells the pick. A purchase from the information view comes in through _payload and takes the
 * same path.
 */
#include "client/features/inbox/screens/ui/crm_inbox_variable_catalog_presenter.h"

#include <algorithm>

#include "api/crm/records.h"
#include "api/payments/records.h"
#include "base/log/log.h"
#include "client/features/crm/variable/variable_crm_product_information_data.h"
#include "client/features/crm/variable/variable_crm_products.h"
#include "client/gui/views/payload.h"
#include "client/gui/views/quellstar_view_manager.h"
#include "client/gui/views/view_definitions.h"
#include "client/gui/views/view_layer_names.h"

namespace qs::inbox {

void CrmInboxVariableCatalogPresenter::Initialize() {
  // The base hooks up ClickOption and ReactToClickResponse, so without this call neither a choice
  // nor a response would arrive.
  CrmInboxMultiTargetItemPresenter::Initialize();
  View().ProductsInformationClicked += {this, &CrmInboxVariableCatalogPresenter::ShowProductsInformation};
  _payload->InboxItemClicked += {this, &CrmInboxVariableCatalogPresenter::BuyFromInformation};
  Spawn(ShowProducts());
}

Task<> CrmInboxVariableCatalogPresenter::ShowProducts() {
  _products =
      _variableCrms.TryGetCrmStoreProducts(*View().CrmInboxItem->Data()).value_or(crm::VariableCrmStoreProducts());
  if (_variableCrms.IsLocalPricingEnabled()) {
    const CancellationToken viewClosed = Token();
    View().ToggleLoadingScreen(true);
    try {
      // If this throws, the assignment doesn't take place and the products found above are shown
      // as they are.
      _products = co_await _variableCrms.LoadLocalPrices(_products, viewClosed);
    } catch (...) {
      Log::Warn(this, "Failed to load localized products : {0}", MessageOf(std::current_exception()));
    }
    // The view may have closed during the await, whether that ended normally or by an exception,
    // so this check must precede the next use of View().
    if (viewClosed.IsCancelled()) co_return;
    View().ToggleLoadingScreen(false);
  }
  View().InitializeButtons(_products);
}

void CrmInboxVariableCatalogPresenter::ClickOption(int index) {
  // With three products, 0 to 2 pass, while -1 and 3 leave the former choice in place.
  if (index < 0 || index >= std::ssize(_products)) return;
  _selected = _products[index];
  // A product's place in _products may differ from its target's place in the item, and Sell looks
  // up the target by the latter.
  View().CrmInboxItem->SetUserChoiceIndex(_selected->TargetIndex);
}

void CrmInboxVariableCatalogPresenter::ShowProductsInformation() {
  auto data = std::make_shared<crm::VariableCrmProductInformationData>();
  data->Products = _products;
  data->InboxPayload = _payload;
  _viewManager.OpenView(views::ViewDefinitions::VariableCrmProductInformationView,
                        {.Payload = views::Payload(std::move(data))});
}

void CrmInboxVariableCatalogPresenter::BuyFromInformation(const std::string& productId, int index) {
  const auto isWanted = [&](const auto& each) { return each->Product->ProductId == productId; };
  // The index counts only if the product there has the given id, and the range is checked before
  // it is used. With products a, b and c, a request for c at index 1 is corrected to 2.
  if (index < 0 || index >= std::ssize(_products) || !isWanted(_products[index])) {
    const auto found = std::ranges::find_if(_products, isWanted);
    index = found == _products.end() ? 0 : static_cast<int>(found - _products.begin());
  }
  ClickOption(index);
  View().HandleCrmClick();
}

void CrmInboxVariableCatalogPresenter::ReactToClickResponse(const std::shared_ptr<ICrmInboxItem>& item) {
  Sell(item, {.StoreProduct = _selected, .ButtonPosition = View().Rect().Position(), .CrmOfferId = item->OfferId()});
}

}  // namespace qs::inbox
