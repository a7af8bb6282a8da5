/*
 * Sells the products of a CRM's catalog, with one button for each product. `SetPayload` picks the
 * catalogs, `Initialize` builds the buttons, and a tap on one turns its index back into a product
 * of `_catalog` and buys it. A null `_catalog` means that there is nothing to sell: the view is
 * then left without buttons and closes after its opening transition.
 */
#include "client/features/crm/popups/ui/catalog_crm_presenter.h"

#include <utility>

#include "api/crm/records.h"
#include "api/payments/records.h"
#include "client/features/crm/crm_click_result.h"
#include "client/features/payments/product_types.h"

namespace qs::crm {
namespace {

using CatalogProducts = std::vector<std::shared_ptr<api::payments::IProduct>>;

// A catalog without a product list counts as an empty one.
CatalogProducts ProductsIn(api::payments::ICatalog& catalog) { return catalog.Products.value_or(CatalogProducts()); }

}  // namespace

// The last catalog of each kind counts.
void CatalogCrmPresenter::SetPayload(std::shared_ptr<ICrmPayload> payload) {
  // The payload is moved away here, so the target is read through the base class from now on.
  SellingCrmPresenter::SetPayload(std::move(payload));
  const auto target = GetTargetAs<api::crm::ICrmCatalogTarget>();
  if (!target) return;
  for (const auto& each : target->Catalogs) {
    (each->Type == payments::CatalogType::Upsale ? _upsaleCatalog : _catalog) = each;
  }
  // Only the main catalog is checked for products. A CRM with nothing but an upsale catalog leaves
  // `_catalog` null as well, and its popup closes again.
  if (_catalog && ProductsIn(*_catalog).empty()) _catalog = nullptr;
}

void CatalogCrmPresenter::Initialize() {
  if (!_catalog) return;
  SellingCrmPresenter::Initialize();
  View().CreateButtons(static_cast<int>(ProductsIn(*_catalog).size()));
  View().ConfigureProductInformation(ShouldShowLegalDisclaimerLabel(), ShouldShowOddsInfoButton());
  View().OptionClicked += {this, &CatalogCrmPresenter::OnOptionClicked};
  View().ProductsInformationClicked += {this, &CatalogCrmPresenter::ShowProductInformation};
}

// A popup without products closes again. Its layer cannot close it any earlier.
void CatalogCrmPresenter::OnTransitionInFinished() {
  if (!_catalog) ProceedDismiss();
}

std::shared_ptr<const CrmStoreProduct> CatalogCrmPresenter::StoreProductOf(
    std::shared_ptr<api::payments::IProduct> product) const {
  return std::make_shared<CrmStoreProduct>(CrmStoreProduct{.Product = std::move(product),
                                                           .Catalog = _catalog,
                                                           .UpsaleCatalog = _upsaleCatalog,
                                                           .OfferId = Crm()->OfferId()});
}

void CatalogCrmPresenter::OnOptionClicked(int index) {
  const auto product = StoreProductOf(ProductsIn(*_catalog).at(index));
  ForgetWayBack();
  // If an earlier purchase has to be resumed, the popup is already dismissed, and the tap is not
  // reported as a click.
  if (!Buy(product)) return;
  Payload()->ClickCrm();  // also records the end location
  EndLocationCommand.Execute();
}

void CatalogCrmPresenter::ShowProductInformation() {
  StoreProducts products;
  // The target cannot be null here, because the event is subscribed only if `SetPayload` found a
  // catalog in it.
  for (const auto& catalog : GetTargetAs<api::crm::ICrmCatalogTarget>()->Catalogs) {
    for (const auto& each : ProductsIn(*catalog)) products.push_back(StoreProductOf(each));
  }
  OpenProductInformation(std::move(products));
}

}  // namespace qs::crm
