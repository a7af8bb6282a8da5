/*
 * Supplies what the shop shows for a product: its price text, bonus label, place in a list and
 * kind of reward. Prices prefer the store's own localized text and fall back to an amount written
 * in dollars, with rules that differ between products and upsale offers. Labels go through
 * Translate, which falls back to the bare key when no localization manager is present.
 */
#include "client/features/store/store_product_extensions.h"

#include <algorithm>
#include <cmath>

#include "api/payments/records.h"
#include "base/number_format.h"
#include "base/text.h"
#include "client/core/localisation/localization_manager.h"
#include "client/core/utils/engine/application_facade.h"
#include "client/features/payments/store/store_product.h"
#include "client/features/rewards/award_extensions.h"

namespace qs::store {
namespace {

template <class... Args>
std::string Translate(const char* key, const Args&... args) {
  const auto& texts = utils::ApplicationFacade::Instance().LocalizationManager;
  return texts ? texts->Translate(key, args...) : key;
}

// Shows cents with both digits: "$5", but "$4.50".
std::string InDollars(float amount) { return "$" + FormatNumber(amount, amount == std::trunc(amount) ? "0" : "0.00"); }

}  // namespace

std::string StoreProductExtensions::GetLocalizedPrice(const payments::StoreProduct& product) {
  std::string text = product.LocalizedPriceString().value_or("");
  // An amount of zero is written as "$0" here, and with neither text nor amount the result is
  // empty.
  return text.empty() && product.PriceLocalized() ? InDollars(product.PriceLocalized()->Amount) : text;
}

std::string StoreProductExtensions::GetLocalizedPrice(const payments::StoreProduct& product, bool isPaymentDisabled) {
  return isPaymentDisabled ? Translate("PAYMENT_SHOP_NOT_AVAILABLE_BUTTON") : GetLocalizedPrice(product);
}

std::string StoreProductExtensions::GetLocalizedPrice(const payments::UpsaleOffer& offer) {
  const std::string text = offer.LocalizedPriceString().value_or("");
  // Text of blanks alone counts as missing here, whereas for a product it would be returned as it
  // is.
  if (!Trim(text).empty()) return text;
  // The offer's own price goes before the server's, even when it is 0: the result is then "-", as
  // it is when both prices are absent.
  const auto& price = offer.PriceLocalized() ? offer.PriceLocalized() : offer.Server().Price;
  return price && price->Amount > 0 ? InDollars(price->Amount) : "-";
}

std::string StoreProductExtensions::GetLocalizedPrice(const payments::StoreProduct* storeProduct,
                                                      api::payments::IProduct& product) {
  if (storeProduct) return GetLocalizedPrice(*storeProduct);
  return product.Price ? InDollars(product.Price->Amount) : "";
}

std::string StoreProductExtensions::GetGoodValuePercentage(const payments::StoreProduct* product) {
  if (!product) return {};
  const std::string percent = FormatNumber(product->Server().CoinBonusAmountPercent.value_or(0), "#,##0");
  // The formatted text is compared, so a missing bonus, read as 0, takes the general label.
  return percent == "0" ? Translate("POPUP:SHOP_COIN_BONUS_GOOD_VALUE_TEXT")
                        : Translate("POPUP:SHOP_ITEM_DIFFERENCE_AMOUNT_MORE", percent);
}

int StoreProductExtensions::GetProductIndex(const std::vector<std::shared_ptr<api::payments::IProduct>>& products,
                                            const std::string& productId) {
  const auto found = std::ranges::find_if(products, [&](const auto& each) { return each->ProductId == productId; });
  // An id that is not found gives 0, the same as the first product.
  return found == products.end() ? 0 : static_cast<int>(found - products.begin());
}

api::shared::RewardType StoreProductExtensions::GetProductRewardType(api::payments::IProduct& product,
                                                                     api::shared::RewardType defaultType) {
  using api::shared::AwardType;
  using api::shared::RewardType;
  // The awards are taken in their own order, and a diamond or box award decides before coins and
  // gems are looked at.
  for (const auto& each : product.Awards) {
    if (rewards::AwardExtensions::IsDiamondAward(each)) return RewardType::Currency;
    if (each->Type == AwardType::CollectablesBox) return RewardType::CollectablesBox;
  }
  const bool hasCoins = rewards::ProductExtensions::HasAwards(product, AwardType::Coins);
  const bool hasGems = rewards::ProductExtensions::HasAwards(product, AwardType::Gems);
  // Equal flags mean both or neither, and so no single kind: coins with gems give defaultType,
  // coins alone give Coins.
  if (hasCoins == hasGems) return defaultType;
  return hasCoins ? RewardType::Coins : RewardType::Gems;
}

// Checks the awards of the server's product behind each store product; an empty list gives false.
bool StoreProductExtensions::HasRewardPacks(const std::vector<std::shared_ptr<payments::StoreProduct>>& products) {
  return std::ranges::any_of(products, [](const auto& each) {
    return rewards::ProductExtensions::HasAwards(each->Server(), api::shared::AwardType::RewardPack);
  });
}

}  // namespace qs::store
