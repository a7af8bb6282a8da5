/*
 * Finds out what a CRM's target sells or grants: the catalogs of its offer, the products on sale,
 * and the collectible it brings. Upsale catalogs are kept apart from the others in both the
 * catalog data and the product lists. GetCatalogProducts filters the list of GetProductsOnSale,
 * while GetCollectionType goes by the target's kind and, for a currency, by the type in its value.
 */
#include "client/features/crm/crm_targets_extension.h"

#include <algorithm>

#include "api/crm/records.h"
#include "api/payments/records.h"
#include "api/shared/records.h"
#include "client/core/utils/collection_item_type.h"
#include "client/features/crm/crm_kinds.h"
#include "client/features/payments/product_types.h"

namespace qs::crm {
namespace {

using ProductList = std::vector<std::shared_ptr<api::payments::IProduct>>;

bool IsForUpsales(const api::payments::ICatalog& catalog) { return catalog.Type == payments::CatalogType::Upsale; }

// A catalog without products is skipped, but each pointer in Catalogs must be set, since its type
// is read first.
void AddProductsOnSale(ProductList& products, const api::crm::ICrmCatalogTarget& target) {
  for (const auto& catalog : target.Catalogs) {
    if (!IsForUpsales(*catalog) && catalog->Products) {
      products.insert(products.end(), catalog->Products->begin(), catalog->Products->end());
    }
  }
}

bool BringsOrbs(const std::shared_ptr<api::payments::IProduct>& product) {
  return std::ranges::any_of(product->Awards,
                             [](const auto& each) { return each->Type == api::shared::AwardType::RewardPack; });
}

}  // namespace

std::shared_ptr<api::payments::ICatalogData> CrmTargetsExtension::CreateCatalogData(
    const std::vector<std::shared_ptr<api::payments::ICatalog>>& catalogs) {
  auto data = std::make_shared<api::payments::CatalogData>();
  data->Catalogs = catalogs;
  // The conditional picks the field to assign. For an upsale catalog followed by ordinary ones A
  // and B, UpsaleCatalog gets the first and Catalog ends as B.
  for (const auto& each : catalogs) (IsForUpsales(*each) ? data->UpsaleCatalog : data->Catalog) = each;
  return data->Catalog ? data : nullptr;
}

ProductList CrmTargetsExtension::GetProductsOnSale(const std::shared_ptr<api::crm::ICrmTarget>& target) {
  ProductList products;
  if (const auto seller = std::dynamic_pointer_cast<api::crm::ICrmCatalogTarget>(target)) {
    AddProductsOnSale(products, *seller);
  } else if (const auto multiple = std::dynamic_pointer_cast<api::crm::ICrmMultipleTarget>(target)) {
    // Of the parts, only product targets count; a part of another kind adds nothing.
    for (const auto& each : multiple->Targets) {
      const auto product = std::dynamic_pointer_cast<api::crm::ICrmProductTarget>(each);
      if (product) AddProductsOnSale(products, *product);
    }
  }
  return products;
}

ProductList CrmTargetsExtension::GetCatalogProducts(const std::shared_ptr<api::crm::ICrmTarget>& target) {
  ProductList products = GetProductsOnSale(target);
  // All or nothing: if one of three products has a reward pack among its awards, all three are
  // returned.
  return std::ranges::any_of(products, BringsOrbs) ? products : ProductList();
}

effects::CollectionItemType CrmTargetsExtension::GetCollectionType(
    const std::shared_ptr<api::crm::ICrmTarget>& target) {
  using effects::CollectionItemType;
  switch (KindOf(target)) {
    case CrmTargetKind::Coins:
      return CollectionItemType::Coins;
    case CrmTargetKind::ZarnelPoints:
      return CollectionItemType::Zarnel;
    case CrmTargetKind::Gems:
      return CollectionItemType::Gems;
    case CrmTargetKind::Currency: {
      // The unchecked cast relies on KindOf giving Currency to nothing but an ICrmCurrencyTarget.
      // Without a value, the type is empty, matches no name and ends as Unknown.
      const auto& value = static_cast<const api::crm::ICrmCurrencyTarget&>(*target).Value;
      const std::string type = value ? value->Type : "";
      if (type == "coins") return CollectionItemType::Coins;
      if (type == "zarnel") return CollectionItemType::Zarnel;
      if (type == "gems") return CollectionItemType::Gems;
      if (type == "diamonds") return CollectionItemType::Diamonds;
      break;
    }
    default:
      break;
  }
  return CollectionItemType::Unknown;
}

}  // namespace qs::crm
