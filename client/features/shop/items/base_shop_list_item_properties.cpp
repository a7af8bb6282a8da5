/*
 * Fills what the items of the shop's lists share: price, icon, raised amount, badge and sale
 * animation. ApplyParameters may run again with another blueprint, which renews the price and the
 * increase but keeps the icon. ShowIncrease also records that there was a raised amount, and
 * OnStart reads that record to choose the first animation. A blueprint therefore has to be applied
 * before the item starts if its increase is to be faded in.
 */
#include "client/features/shop/items/base_shop_list_item_properties.h"

#include <algorithm>

#include "client/core/localisation/localization_manager.h"
#include "client/core/utils/currency_format_util.h"
#include "client/core/utils/engine/application_facade.h"
#include "engine/scene/game_object.h"

namespace qs::shop {
namespace {

constexpr std::string_view kPaymentDisabled = "PAYMENT_SHOP_NOT_AVAILABLE_BUTTON";
constexpr std::string_view kNoBonus = "POPUP:SHOP_COIN_BONUS_GOOD_VALUE_TEXT";
constexpr std::string_view kBonus = "POPUP:SHOP_ITEM_DIFFERENCE_AMOUNT_MORE";

const localisation::ILocalizationManager& Texts() { return *utils::ApplicationFacade::Instance().LocalizationManager; }

}  // namespace

void BaseShopListItemProperties::OnCreated() {
  for (const auto& each : PurchaseButtons) each->Clicked += {this, [this] { BuyClicked(); }};
  InformationButton->Clicked += {this, [this] { InformationButtonClicked(); }};
}

// FadeStart needs both the request and a raised amount. Without an increase there is nothing to
// fade in, and the item begins in Idle.
void BaseShopListItemProperties::OnStart() {
  SaleAnimator->SetTrigger(_waitsForSalesInfo && _hasIncreasedValue ? "FadeStart" : "Idle");
}

void BaseShopListItemProperties::ApplyParameters(const ShopItemBlueprint& blueprint) {
  ShowPrice(blueprint);
  ShowIcon(blueprint.IconViewIndex);
  ShowIncrease(blueprint.CoinAmount);
}

void BaseShopListItemProperties::ShowPrice(const ShopItemBlueprint& blueprint) {
  CurrencyAmountText->SetText(blueprint.PaymentDisabled ? Texts().Translate(kPaymentDisabled)
                                                        : blueprint.CurrencyAmount);
}

// A catalog can have more products than there are icons: those with the greatest amounts share the last one.
void BaseShopListItemProperties::ShowIcon(int index) {
  const auto& icons = IconsConfiguration->Icons;
  // An empty list leaves _hasIcon unset, so a later call can still create the icon. The clamp
  // below relies on this check too: without icons its upper bound would be -1, less than the lower
  // one.
  if (_hasIcon || icons.empty()) return;
  _hasIcon = true;
  // With five icons, index 7 gives the one at 4, and index -1 the one at 0.
  icons[std::clamp<int>(index, 0, static_cast<int>(icons.size()) - 1)].Create(CoinImagePlaceholder.Get());
}

void BaseShopListItemProperties::ShowIncrease(const ShopItemCurrency& coins) {
  StrikeThroughPanel->SetActive(coins.HasIncreasedValue());
  if (!coins.HasIncreasedValue()) return;
  // Nothing sets this back, so one raised blueprint is enough even if a later one has no increase.
  _hasIncreasedValue = true;
  StrikeThroughText->SetText(utils::CurrencyFormatUtil::Format(coins.NonIncreasedValue, false));
  // Both badges get the same text, such as +25% for 25, and UpdateShopPromotionType decides which
  // of them is seen.
  const std::string percent = "+" + std::to_string(coins.PercentIncrease) + "%";
  SalesPercentText->SetText(percent);
  ShopPerkPercentText->SetText(percent);
}

std::string BaseShopListItemProperties::BonusText(const ShopItemBlueprint& blueprint) {
  const std::string& percent = blueprint.DifferencePercentAmount;
  // The percentage arrives as text, so only exactly "0" counts as no bonus.
  return percent == "0" ? Texts().Translate(kNoBonus) : Texts().Translate(kBonus, percent);
}

// The badge may be null, which brings back the default background.
void BaseShopListItemProperties::SetBadge(GameObject* badge) {
  if (badge) badge->SetParent(BadgePlaceholder.Get(), Placement::Local);
  for (const auto& each : HighlightedSprites) each->SetActive(badge);
  for (const auto& each : DefaultSprites) each->SetActive(!badge);
}

// A type other than Sale and ShopPerk hides both badges.
void BaseShopListItemProperties::UpdateShopPromotionType(ShopPromotionType type) {
  SalesBadge->SetActive(type == ShopPromotionType::Sale);
  ShopPerkBadge->SetActive(type == ShopPromotionType::ShopPerk);
}

void BaseShopListItemProperties::ShowSalesInfoAnimation() { SaleAnimator->SetTrigger("FadeIn"); }

}  // namespace qs::shop
