/*
 * Sells the products of a catalog item, whether the player picks one on the item itself or in the
 * separate product information view. Both ways first put the choice into _storeProduct and then
 * let the click go to the backend; the sale starts in ReactToClickResponse, once the answer is
 * there. The information view reports back through the shared _payload, whose event leads to
 * BuyFromInformation.
 */
#include "client/features/inbox/screens/ui/crm_inbox_catalog_presenter.h"

#include <algorithm>

#include "api/crm/records.h"
#include "api/payments/records.h"
#include "client/features/crm/crm_extensions.h"
#include "client/features/shop/catalog_product_information_data.h"
#include "client/gui/views/payload.h"
#include "client/gui/views/quellstar_view_manager.h"
#include "client/gui/views/view_definitions.h"

namespace qs::inbox {

void CrmInboxCatalogPresenter::Initialize() {
  CrmInboxMultiTargetItemPresenter::Initialize();
  View().ProductsInformationClicked += {this, &CrmInboxCatalogPresenter::ShowProductsInformation};
  _payload->InboxItemClicked += {this, &CrmInboxCatalogPresenter::BuyFromInformation};
}

void CrmInboxCatalogPresenter::ClickOption(int index) {
  const auto& catalogs = View().CatalogData;
  // Without a catalog or its products, or with an index past the last product, the earlier choice
  // stays.
  if (!catalogs || !catalogs->Catalog->Products) return;
  const auto& products = *catalogs->Catalog->Products;
  if (index < std::ssize(products)) _storeProduct = StoreProductOf(products[index]);
}

std::shared_ptr<const crm::CrmStoreProduct> CrmInboxCatalogPresenter::StoreProductOf(
    std::shared_ptr<api::payments::IProduct> product) const {
  // Dereferenced without a check, so callers must make sure that CatalogData is set.
  const auto& catalogs = *View().CatalogData;
  return std::make_shared<crm::CrmStoreProduct>(crm::CrmStoreProduct{.Product = std::move(product),
                                                                     .Catalog = catalogs.Catalog,
                                                                     .UpsaleCatalog = catalogs.UpsaleCatalog,
                                                                     .OfferId = View().CrmInboxItem->OfferId()});
}

void CrmInboxCatalogPresenter::ShowProductsInformation() {
  auto data = std::make_shared<shop::CrmInboxCatalogProductInformationData>();
  for (const auto& each : View().RewardPackProducts) data->CatalogProducts.push_back({.Product = each});
  data->RedirectionSource = shop::CatalogInformationRedirectionSource::CrmInbox;
  // Carries the event that Initialize subscribed to, so a click raised on it in the opened view
  // reaches BuyFromInformation.
  data->CrmPayload = _payload;
  _viewManager.OpenView(
      views::ViewDefinitions::CrmInboxCatalogProductInformationView,
      {.Payload = views::Payload<std::shared_ptr<shop::CatalogProductInformationData>>(std::move(data))});
}

void CrmInboxCatalogPresenter::BuyFromInformation(const std::string& productId, int index) {
  if (!View().CatalogData) return;
  ICrmInboxItem& item = *View().CrmInboxItem;
  if (item.IsUserChoice()) {
    index = FindTarget(productId, index);
    // The click tells the backend which target the player has chosen.
    if (index >= 0) item.SetUserChoiceIndex(index);
  }
  // The product may come from any of the item's catalogs, so the search runs over all of them and
  // not just the main one.
  std::vector<std::shared_ptr<const crm::CrmStoreProduct>> products;
  for (const auto& catalog : View().CatalogData->Catalogs) {
    if (!catalog->Products) continue;
    for (const auto& each : *catalog->Products) products.push_back(StoreProductOf(each));
  }
  _storeProduct = crm::CrmExtensions::FindStoreProduct(products, productId, index);
  // If the search finds nothing, the first product is taken, so the choice is null only when no
  // catalog has a product.
  if (!_storeProduct && !products.empty()) _storeProduct = products.front();
  // Must come last: the click sends the item with the target set above, and the answer uses
  // _storeProduct.
  View().OnCrmClicked();
}

// The index comes from the list of products, which the item's other targets can shift.
int CrmInboxCatalogPresenter::FindTarget(const std::string& productId, int index) const {
  const ICrmInboxItem& item = *View().CrmInboxItem;
  const auto sells = [&](const auto& target) {
    const auto product = std::dynamic_pointer_cast<api::crm::ICrmProductTarget>(target);
    return product && crm::CrmExtensions::Sells(*product, productId);
  };
  // With the targets coins, A and B, the product list is A and B, so B comes with index 1. Target
  // 1 sells A, so the search goes on and returns 2. The result is -1 if no target sells the
  // product.
  if (sells(TargetAt(item, index))) return index;
  const auto found = std::ranges::find_if(item.Targets(), sells);
  return found == item.Targets().end() ? -1 : static_cast<int>(found - item.Targets().begin());
}

void CrmInboxCatalogPresenter::ReactToClickResponse(const std::shared_ptr<ICrmInboxItem>& item) {
  Sell(item,
       {.StoreProduct = _storeProduct, .ButtonPosition = View().FlyFrom->Position(), .CrmOfferId = item->OfferId()});
}

}  // namespace qs::inbox
