/*
 * Fills the texts and orb pictures of each kind of shop item from a blueprint. All kinds but the
 * orb bundle let the base class apply the shared part first and then set their own amounts; the
 * orb bundle calls the pieces it needs itself. Texts are written again on each call, while orb
 * pictures are created once per component and stay when a later blueprint arrives.
 */
#include "client/features/shop/items/shop_list_items.h"

#include <vector>

#include "api/payments/records.h"
#include "client/core/utils/currency_format_util.h"
#include "client/features/payments/product_types.h"
#include "client/features/payments/store/store_product.h"
#include "client/features/rewards/award_extensions.h"

namespace qs::shop {
namespace {

// Further packs are dropped without an error: of gold 2, silver 1 and bronze 5, in that order,
// gold and silver remain.
constexpr std::size_t kSupportedRewardPacksMaximumCount = 2;

struct OrbCount {
  std::string AssetId;
  int Count;
};

std::vector<OrbCount> OrbsOf(const ShopItemBlueprint& blueprint) {
  std::vector<OrbCount> orbs;
  for (const auto& [id, count] :
       rewards::AwardExtensions::GetRewardPackAssetIds(blueprint.StoreProduct->Server().Awards)) {
    if (orbs.size() < kSupportedRewardPacksMaximumCount) orbs.push_back({id, count});
  }
  return orbs;
}

std::string Formatted(std::int64_t amount) { return utils::CurrencyFormatUtil::Format(amount, false); }

void ShowShards(std::int64_t amount, const Ref<Text>& text, const Ref<GameObject>& container) {
  // A zero amount hides the whole container and leaves its old text in place until a nonzero
  // amount replaces it.
  container->SetActive(amount != 0);
  if (amount != 0) text->SetText(Formatted(amount));
}

}  // namespace

void ShopListItemProperties::ApplyParameters(const ShopItemBlueprint& blueprint) {
  BaseShopListItemProperties::ApplyParameters(blueprint);
  // The product's own type picks the currency here, not ShopBundleItemType, so the two have to
  // agree. A Gems product with a GemAmount of 2,000 shows 2,000; a product of another type shows
  // its coins.
  const bool isGems = blueprint.StoreProduct->Server().ProductType == payments::ProductType::Gems;
  AmountText->SetText(Formatted(isGems ? blueprint.GemAmount : blueprint.CoinAmount.Value));
  DifferencePercentText->SetText(BonusText(blueprint));
}

void ShopListBundleItemProperties::ApplyParameters(const ShopItemBlueprint& blueprint) {
  BaseShopListItemProperties::ApplyParameters(blueprint);
  CoinAmountText->SetText(Formatted(blueprint.CoinAmount.Value));
  GemAmountText->SetText(Formatted(blueprint.GemAmount));
}

void ShopListRewardPackBundleItemProperties::ApplyParameters(const ShopItemBlueprint& blueprint) {
  BaseShopListItemProperties::ApplyParameters(blueprint);
  ShowOrbs(blueprint);
  const auto type = blueprint.ShopBundleItemType;
  // Unlike in ShopListItemProperties, the kind of bundle picks the currency.
  const bool isGems = type == ShopBundleItemType::Gems || type == ShopBundleItemType::GemsAndOrbs;
  AmountText->SetText(Formatted(isGems ? blueprint.GemAmount : blueprint.CoinAmount.Value));
  DifferencePercentText->SetText(BonusText(blueprint));
}

void ShopListRewardPackBundleItemProperties::ShowOrbs(const ShopItemBlueprint& blueprint) {
  const auto orbs = OrbsOf(blueprint);
  // A blueprint without orbs leaves the flag unset, so a later one can still add them. Once they
  // exist, further updates must not create a second layout.
  if (orbs.empty() || _hasOrbs) return;
  _hasOrbs = true;
  GameObject& layout = OrbLayoutTemplate.Create(CoinImagePlaceholder.Get());
  for (const auto& [id, count] : orbs) OrbItemTemplate.Create(&layout).Setup(id, count, orbs.size() > 1);
}

void ShopListOrbBundleItemProperties::ApplyParameters(const ShopItemBlueprint& blueprint) {
  ShowPrice(blueprint);
  AmountText->SetText(Formatted(blueprint.CoinAmount.Value));
  DifferencePercentText->SetText(BonusText(blueprint));
  ShowOrbs(blueprint);
  ShowIncrease(blueprint.CoinAmount);
}

void ShopListOrbBundleItemProperties::ShowOrbs(const ShopItemBlueprint& blueprint) {
  if (_hasOrbs) return;
  for (const auto& [id, count] : OrbsOf(blueprint)) {
    // _hasOrbs is still false for the first orb and true for the second, so the first alone is set
    // up with true and gets the coins icon.
    OrbWithCoinsTemplate.Create(CoinImagePlaceholder.Get()).Setup(id, count, !_hasOrbs);
    _hasOrbs = true;
  }
}

void ShopListItemDiamondProperties::ApplyParameters(const ShopItemBlueprint& blueprint) {
  BaseShopListItemProperties::ApplyParameters(blueprint);
  AmountText->SetText(Formatted(blueprint.DiamondsValue));
  DifferencePercentText->SetText(BonusText(blueprint));
}

void ShopListItemShardsProperties::ApplyParameters(const ShopItemBlueprint& blueprint) {
  BaseShopListItemProperties::ApplyParameters(blueprint);
  ShowShards(blueprint.NormalShardsValue, NormalShardsText, NormalShardsContainer);
  ShowShards(blueprint.SpecialShardsValue, SpecialShardsText, SpecialShardsContainer);
  DifferencePercentText->SetText(BonusText(blueprint));
}

}  // namespace qs::shop
