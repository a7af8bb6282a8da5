/*
 * Answers what a CRM target sells and packs it into a CrmStoreProduct. GetStoreProduct builds one
 * from a target's catalogs, and FindStoreProduct later picks one out of a list of them by product
 * id.
 */
#include "client/features/crm/crm_extensions.h"

#include <algorithm>

#include "api/crm/records.h"
#include "api/payments/records.h"
#include "client/features/crm/crm_item.h"
#include "client/features/payments/product_types.h"

namespace qs::crm {

bool CrmExtensions::IsAppChargeCheckoutTarget(const std::shared_ptr<api::crm::ICrmTarget>& target) {
  // The cast gives null for a null target, so the && also keeps the next line from dereferencing
  // it.
  return std::dynamic_pointer_cast<api::crm::ICrmProductTarget>(target) &&
         std::ranges::any_of(target->AdditionalInformation,
                             [](const auto& each) { return each->Name == "checkout" && each->Value == "appcharge"; });
}

bool CrmExtensions::Sells(const api::crm::ICrmCatalogTarget& target, const std::string& productId) {
  return std::ranges::any_of(target.Catalogs, [&](const auto& catalog) {
    // Skips null catalogs and those without a product list.
    return catalog && catalog->Products && std::ranges::any_of(*catalog->Products, [&](const auto& product) {
             return product->ProductId == productId;
           });
  });
}

std::shared_ptr<const CrmStoreProduct> CrmExtensions::GetStoreProduct(
    const ICrmItem& crm, const std::shared_ptr<api::crm::ICrmTarget>& target) {
  const auto seller = std::dynamic_pointer_cast<api::crm::ICrmCatalogTarget>(target);
  if (!seller) return nullptr;
  // Returns the first catalog on the wanted side of the Upsale divide, so one lambda serves both
  // the main catalog and the upsale one.
  const auto find = [&](bool isUpsale) -> std::shared_ptr<api::payments::ICatalog> {
    const auto found = std::ranges::find_if(
        seller->Catalogs, [&](const auto& each) { return (each->Type == payments::CatalogType::Upsale) == isUpsale; });
    return found == seller->Catalogs.end() ? nullptr : *found;
  };
  const auto catalog = find(false);
  if (!catalog) return nullptr;
  // A catalog without products still yields a result, with a null Product. That differs from the
  // null returned for a target without a regular catalog, and callers have to check for both.
  const bool isEmpty = !catalog->Products || catalog->Products->empty();
  return std::make_shared<CrmStoreProduct>(
      CrmStoreProduct{.Product = isEmpty ? nullptr : catalog->Products->front(),
                      .Catalog = catalog,
                      .UpsaleCatalog = find(true),
                      .OfferId = crm.OfferId(),
                      .IsAppChargeCheckoutProduct = IsAppChargeCheckoutTarget(target)});
}

std::shared_ptr<const CrmStoreProduct> CrmExtensions::FindStoreProduct(
    const std::vector<std::shared_ptr<const CrmStoreProduct>>& products, const std::string& productId, int index) {
  const auto isWanted = [&](const std::shared_ptr<const CrmStoreProduct>& each) {
    return each && each->Product && each->Product->ProductId == productId;
  };
  // The position matters when an id occurs twice. With ids a, b, a, asking for "a" at 2 returns
  // the third product, while asking at 1 falls back to the first. A negative or too large index
  // also falls back.
  if (index >= 0 && index < std::ssize(products) && isWanted(products[index])) return products[index];
  const auto found = std::ranges::find_if(products, isWanted);
  return found == products.end() ? nullptr : *found;
}

}  // namespace qs::crm
