/*
 * Converts store products and piggy bank data into the blueprints and settings that the shop
 * shows. The two methods that fill a tab differ only in how they rank the products; both pass the
 * ranking to Refill, which uses it for icons and not for the order of items. Drip packages are
 * built separately and refused when a part is missing. PaymentDisabled is copied into item
 * blueprints and the piggy bank panel when they are made, so a later change needs a new call.
 */
#include "client/features/shop/impl/shop_presenter_helper.h"

#include <algorithm>

#include "api/payments/records.h"
#include "api/piggy_banks/records.h"
#include "base/format.h"
#include "client/core/utils/timing/time.h"
#include "client/features/payments/product_types.h"
#include "client/features/payments/store/store_product.h"
#include "client/features/piggybank/piggy_bank_stamps_model.h"
#include "client/features/piggybank/piggy_bank_store_model.h"
#include "client/features/rewards/award_extensions.h"
#include "client/features/shop/drip_package_model.h"
#include "client/features/store/store_product_extensions.h"

namespace qs::shop {
namespace {

using api::piggy_banks::ContributionType;
using api::shared::AwardType;
using payments::CatalogType;
using payments::StoreProduct;
using rewards::AwardExtensions;
using store::StoreProductExtensions;

// The number of awards tells the shard products apart: one for a single currency, two for a
// combination.
constexpr std::size_t kSingleShardProductAwardCount = 1;
constexpr std::size_t kComboShardProductAwardCount = 2;
constexpr std::string_view kWholeNumber = "#,##0";

bool HasLessGameAmount(const ShopPresenterHelper::Product& a, const ShopPresenterHelper::Product& b) {
  return a->Server().GameAmount < b->Server().GameAmount;
}

// The product must have an award; SortShardsCatalog calls this only for products with exactly one.
// An award that is no currency gives an empty name, which sorts first.
std::string FirstCurrencyOf(const StoreProduct& product) {
  using CurrencyAward = api::shared::TypedAward<api::shared::CurrencyAward>;
  const auto* award = dynamic_cast<const CurrencyAward*>(product.Server().Awards.front().get());
  return award && award->Data ? award->Data->Type : "";
}

// Currency catalogs and gems bundles take their bonus from BonusPercent. Other products take it
// from the coin bonus, which may be missing and then counts as 0.
float BonusPercentOf(const api::payments::IProduct& product, std::string_view catalogType) {
  const bool isGemsBundle =
      catalogType == CatalogType::Secondary && product.ProductType == payments::ProductType::Bundle;
  if (ShopPresenterHelper::IsCurrencyCatalogType(catalogType) || isGemsBundle) return product.BonusPercent;
  return static_cast<float>(product.CoinBonusAmountPercent.value_or(0));
}

int DaysInMonthOf(DateTime moment) {
  const int month = moment.Month();
  // December has to roll over to January of the next year, as there is no month 13. For February
  // 2024, the first of March less the first of February gives 29 days.
  const DateTime next = month == 12 ? DateTime(moment.Year() + 1, 1, 1) : DateTime(moment.Year(), month + 1, 1);
  return (next - DateTime(moment.Year(), month, 1)).Days();
}

}  // namespace

void ShopPresenterHelper::SetBluePrints(const Catalog& catalog, Blueprints& blueprints,
                                        std::string_view catalogType) const {
  // Sorts a copy, because the catalog's own order is the one shown. The sort is stable, so
  // products with equal amounts get their icons in catalog order.
  Catalog byAmount = catalog;
  std::ranges::stable_sort(byAmount, HasLessGameAmount);
  Refill(catalog, byAmount, blueprints, catalogType);
}

void ShopPresenterHelper::SetShardsTabBluePrint(const Catalog& catalog, Blueprints& blueprints,
                                                std::string_view catalogType) const {
  Refill(catalog, SortShardsCatalog(catalog), blueprints, catalogType);
}

// Amounts of 500, 100 and 300 in the catalog rank as 100, 300 and 500, so the items stay in place
// and get the icons 2, 0 and 1.
void ShopPresenterHelper::Refill(const Catalog& catalog, const Catalog& byIcon, Blueprints& blueprints,
                                 std::string_view catalogType) const {
  blueprints.clear();
  for (const Product& each : catalog) {
    // Compares pointers and not contents, so byIcon must be made of the same objects as the
    // catalog.
    const auto found = std::ranges::find(byIcon, each);
    const bool hasIcon = found != byIcon.end();  // false for shards in an unknown combination, which get the first icon
    blueprints.push_back(MakeBlueprint(each, hasIcon ? static_cast<int>(found - byIcon.begin()) : 0, catalogType));
  }
}

ShopItemBlueprint ShopPresenterHelper::MakeBlueprint(const Product& product, int iconIndex,
                                                     std::string_view catalogType) const {
  // The product must not be null here, unlike in MakeDripPackageBlueprint.
  const api::payments::IProduct& server = product->Server();
  const rewards::AwardSeq awards = server.Awards;
  // If the server sets both marks, best value wins over most popular.
  ShopItemBlueprint blueprint{
      .BadgeType = server.BestValue     ? BadgeType::BestValue
                   : server.MostPopular ? BadgeType::MostPopular
                                        : BadgeType::None,
      .CoinAmount = AwardExtensions::GetShopItemCurrency(awards, AwardType::Coins),
      .GemAmount = AwardExtensions::GetAmount(awards, AwardType::Gems),
      .CurrencyAmount = StoreProductExtensions::GetLocalizedPrice(*product),
      .DifferencePercentAmount = FormatValue(BonusPercentOf(server, catalogType)).ToString(kWholeNumber),
      .PaymentDisabled = PaymentDisabled,
      .StoreProduct = product,
      .IconViewIndex = iconIndex,
      .ShopBundleItemType = GetShopBundleItemType(*product, catalogType),
  };
  // Elsewhere the three values keep the blueprint's defaults.
  if (IsCurrencyCatalogType(catalogType)) {
    blueprint.DiamondsValue = AwardExtensions::GetCurrencyAmount(awards, "diamonds");
    blueprint.NormalShardsValue = AwardExtensions::GetCurrencyAmount(awards, "normal_shards");
    blueprint.SpecialShardsValue = AwardExtensions::GetCurrencyAmount(awards, "special_shards");
  }
  return blueprint;
}

ShopPresenterHelper::Catalog ShopPresenterHelper::SortShardsCatalog(const Catalog& catalog) {
  Catalog single, combined;
  for (const Product& each : catalog) {
    const std::size_t awards = each->Server().Awards.size();
    if (awards == kSingleShardProductAwardCount) single.push_back(each);
    if (awards == kComboShardProductAwardCount) combined.push_back(each);
  }
  // Sorts by currency name and then by amount. "normal_shards" comes before "special_shards" in
  // the alphabet, so 200 normal shards still precede 10 special ones.
  std::ranges::stable_sort(
      single, {}, [](const Product& each) { return std::pair(FirstCurrencyOf(*each), each->Server().GameAmount); });
  // Combinations have no single currency to group by, so the amount alone decides.
  std::ranges::stable_sort(combined, HasLessGameAmount);
  single.insert(single.end(), combined.begin(), combined.end());
  return single;
}

bool ShopPresenterHelper::IsCurrencyCatalogType(std::string_view catalogType) {
  return catalogType == CatalogType::Diamonds || catalogType == CatalogType::Shards;
}

ShopBundleItemType ShopPresenterHelper::GetShopBundleItemType(const StoreProduct& product,
                                                              std::string_view catalogType) {
  if (catalogType == CatalogType::Diamonds) return ShopBundleItemType::Diamonds;
  if (catalogType == CatalogType::Orbs) return ShopBundleItemType::Orbs;
  if (catalogType == CatalogType::Shards) return ShopBundleItemType::Shards;
  const bool isGemsCatalog = catalogType == CatalogType::Secondary;
  const rewards::AwardSeq awards = product.Server().Awards;
  // Has to come before the checks for gems, or a gems product with a reward pack would be shown as
  // plain gems.
  if (AwardExtensions::HasType(awards, AwardType::RewardPack)) {
    return isGemsCatalog ? ShopBundleItemType::GemsAndOrbs : ShopBundleItemType::CoinsAndOrbs;
  }
  if (isGemsCatalog) return ShopBundleItemType::Gems;
  // Gems alone decide here; whether the product also pays out coins is not checked.
  return AwardExtensions::HasType(awards, AwardType::Gems) ? ShopBundleItemType::CoinsAndGems
                                                           : ShopBundleItemType::Coins;
}

std::optional<DripPackageBlueprint> ShopPresenterHelper::MakeDripPackageBlueprint(const Product& product,
                                                                                  const utils::ITime& time) const {
  // Keeps the call of front() below from reading an empty list.
  if (!product || product->Server().Awards.empty()) return std::nullopt;
  using PackageAward = api::shared::TypedAward<api::shared::RecurringRewardPackage>;
  const auto* award = dynamic_cast<const PackageAward*>(product->Server().Awards.front().get());
  if (!award || !award->Data) return std::nullopt;

  // Optionals tell a missing reward from an amount of 0, which is accepted.
  std::optional<std::int64_t> atOnce, daily;
  for (const auto& each : award->Data->RecurringRewards) {
    using Amount = api::shared::TypedRecurringReward<api::shared::LongValue>;
    const auto* reward = dynamic_cast<const Amount*>(each.get());
    // The Recurring mark picks the variable to fill. With several rewards of one kind the last one
    // counts; they are not added up.
    if (reward && reward->Data) (reward->Recurring ? daily : atOnce) = reward->Data->Amount;
  }
  if (!atOnce || !daily) return std::nullopt;

  int days = award->Data->ExpirationPeriod;
  // Months are all taken to be as long as the present one, so a period of 2 read in April gives 60
  // days. A period in another unit is used as a number of days.
  const int unit = award->Data->ExpirationType == api::shared::TimeUnit::Months ? DaysInMonthOf(time.Now()) : 1;
  std::int64_t total = 0;
  // 1000 a day for 30 days and 5000 at once make 35000. The first step overwrites days with the
  // converted period, which the second one needs, so the order matters. An overflow in any step
  // refuses the package rather than showing a wrong total.
  if (__builtin_mul_overflow(days, unit, &days) || __builtin_mul_overflow(*daily, days, &total) ||
      __builtin_add_overflow(total, *atOnce, &total)) {
    return std::nullopt;
  }
  return DripPackageBlueprint{
      .InitialCoinAmount = FormatValue(*atOnce).ToString(kWholeNumber),
      .RecurrenceCoinAmount = FormatValue(*daily).ToString(kWholeNumber),
      .TotalCoinAmount = FormatValue(total).ToString(kWholeNumber),
      .CurrencyAmount = StoreProductExtensions::GetLocalizedPrice(*product),
      .IsHot = _dripPackages.IsHot(),
      .ExpirationPeriodInDays = days,
      .StoreProduct = product,
  };
}

PiggyBankPanelConfig ShopPresenterHelper::GetPiggyBankPanelConfig() const {
  // The config only points to the stamps data, so it must not be used after the stamps model is
  // gone.
  PiggyBankPanelConfig config{
      .IsPiggyBankAvailable = _piggyBanks.IsAvailable(),
      .PaymentDisabled = PaymentDisabled,
      .IsPiggyBankStampsAvailable = _stamps.IsAvailable(),
      .PiggyBankStampsData = &_stamps.PiggyBankStampsData(),
  };
  // The maps stay empty in this case, so check IsPiggyBankAvailable before looking up a type.
  if (!config.IsPiggyBankAvailable) return config;
  for (const ContributionType type : {ContributionType::Coins, ContributionType::Gems}) {
    config.PiggyBankCurrentBalanceMap[type] = GetPiggyBankCurrentBalance(type);
    config.PiggyBankDisplayLevelMap[type] = GetPiggyBankDisplayLevel(type);
    config.PiggyBankPurchasePriceMap[type] = GetPiggyBankPurchasePrice(type);
    config.PiggyBankFullnessMap[type] = IsPiggyBankFull(type);
    config.PiggyBankCanExpireMap[type] = CanPiggyBankExpire(type);
  }
  return config;
}

// A bank that the player does not have counts as empty.
piggybank::DisplayLevelType ShopPresenterHelper::GetPiggyBankDisplayLevel(ContributionType type) const {
  // The bank may be null, and then the lowest display level stands in for it.
  const auto bank = _piggyBanks.PiggyBankData().GetPiggyBank(type);
  return bank ? bank->CurrentDisplayLevelType() : piggybank::DisplayLevelType::Level1;
}

std::int64_t ShopPresenterHelper::GetPiggyBankCurrentBalance(ContributionType type) const {
  const auto bank = _piggyBanks.PiggyBankData().GetPiggyBank(type);
  return bank ? bank->CurrentBalance() : 0;
}

bool ShopPresenterHelper::IsPiggyBankFull(ContributionType type) const {
  const auto bank = _piggyBanks.PiggyBankData().GetPiggyBank(type);
  return bank && bank->IsFull();
}

bool ShopPresenterHelper::CanPiggyBankExpire(ContributionType type) const {
  const auto bank = _piggyBanks.PiggyBankData().GetPiggyBank(type);
  return bank && bank->Expires();
}

std::string ShopPresenterHelper::GetPiggyBankPurchasePrice(ContributionType type) const {
  const auto& products = _piggyBankStore.StoreProductMap();
  // The map is keyed by product type, so the contribution type is translated first. A missing
  // entry and a null product both give an empty price.
  const auto found = products.find(piggybank::PiggyBankExtensions::ToProductType(type));
  return found == products.end() || !found->second ? "" : StoreProductExtensions::GetLocalizedPrice(*found->second);
}

}  // namespace qs::shop
