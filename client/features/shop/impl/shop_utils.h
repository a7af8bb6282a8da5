#pragma once

#include <string>
#include <string_view>

#include "client/features/store/shop_currency.h"

namespace qs::shop {

// Which catalog sells the products of a currency's tab. Both throw ArgumentOutOfRangeException for anything else.
struct ShopUtils {
  static std::string GetCatalogType(store::ShopCurrency currency);
  static store::ShopCurrency GetShopCurrency(std::string_view catalogType);
};

}  // namespace qs::shop
