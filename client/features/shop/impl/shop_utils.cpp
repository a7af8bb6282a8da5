/*
 * Translates between shop currencies and catalog types by searching one table from either side, so
 * both directions follow the same pairs.
 */
#include "client/features/shop/impl/shop_utils.h"

#include <utility>

#include "base/exception.h"
#include "client/features/payments/product_types.h"

namespace qs::shop {
namespace {

using payments::CatalogType;
using store::ShopCurrency;

// A currency or catalog type may stand here only once, because the searches stop at the first
// match and would never reach a second entry. Gems gives Secondary, and Secondary gives Gems back.
constexpr std::pair<ShopCurrency, const char*> kCatalogs[] = {
    {ShopCurrency::Coins, CatalogType::General},     {ShopCurrency::Gems, CatalogType::Secondary},
    {ShopCurrency::Diamonds, CatalogType::Diamonds}, {ShopCurrency::Orbs, CatalogType::Orbs},
    {ShopCurrency::Shards, CatalogType::Shards},
};

}  // namespace

std::string ShopUtils::GetCatalogType(ShopCurrency currency) {
  for (const auto& [each, catalogType] : kCatalogs) {
    if (each == currency) return catalogType;
  }
  throw ArgumentOutOfRangeException("currency");
}

ShopCurrency ShopUtils::GetShopCurrency(std::string_view catalogType) {
  for (const auto& [currency, each] : kCatalogs) {
    if (each == catalogType) return currency;
  }
  throw ArgumentOutOfRangeException("catalogType");
}

}  // namespace qs::shop
