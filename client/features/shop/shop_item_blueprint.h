#pragma once

#include <cstdint>
#include <memory>
#include <string>

#include "client/features/shop/shop_item_currency.h"

namespace qs::payments {
class StoreProduct;
}

namespace qs::shop {

enum class ShopBundleItemType { Coins, CoinsAndGems, CoinsAndOrbs, Gems, GemsAndOrbs, Diamonds, Orbs, Shards };
enum class BadgeType { None, BestValue, MostPopular };
enum class ShopPromotionType { None, Sale, ShopPerk };

// Everything that an item of the shop shows.
struct ShopItemBlueprint {
  shop::BadgeType BadgeType = BadgeType::None;
  ShopItemCurrency CoinAmount;
  std::int64_t GemAmount = 0;
  std::string CurrencyAmount;           // the price
  std::string DifferencePercentAmount;  // the bonus; "0" if there is none
  bool PaymentDisabled = false;
  std::shared_ptr<payments::StoreProduct> StoreProduct;
  int IconViewIndex = 0;  // greater for greater amounts
  shop::ShopBundleItemType ShopBundleItemType = ShopBundleItemType::Coins;
  std::int64_t DiamondsValue = 0;
  std::int64_t NormalShardsValue = 0;
  std::int64_t SpecialShardsValue = 0;
};

// The offer of a package that pays out day by day. The texts are formatted.
struct DripPackageBlueprint {
  std::string InitialCoinAmount;
  std::string RecurrenceCoinAmount;
  std::string TotalCoinAmount;
  std::string CurrencyAmount;  // the price
  bool IsHot = false;
  int ExpirationPeriodInDays = 0;
  std::shared_ptr<payments::StoreProduct> StoreProduct;
};

}  // namespace qs::shop
