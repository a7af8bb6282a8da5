/*
 * Reduces each product's rewards to one amount and shows the products side by side, each with a
 * buy button. CountRewards picks a reward type and its amount, and the popup's SetupView then
 * creates and fills an item per product. A click travels from the button through the item's
 * PurchaseProduct to the popup's event of the same name. UpdateTime hands the current time to the
 * items, which lock their buttons shortly before a reset.
 */
#include "client/features/shop/catalog_product_information_view.h"

#include "api/payments/records.h"
#include "client/core/utils/currency_format_util.h"
#include "client/features/rewards/reward_extensions.h"
#include "client/features/store/store_product_extensions.h"
#include "engine/assets/skeleton_rule.h"

namespace qs::shop {
namespace {

constexpr const char* kWildcardsPointsText = " PTS";

// Gives the item template the type that the cast in CatalogProductInformationView::SetupView
// expects.
const bool kItemsShowProducts = AmendSkeleton<CatalogProductInformationView>(
    "_itemTemplate", {.Make = &ComponentType::Of<CatalogProductRewardInfoView>()});

}  // namespace

void CatalogProductData::CountRewards(const rewards::RewardSeq& rewards, api::shared::RewardType defaultType) {
  using rewards::RewardExtensions;
  // The type comes first because it decides how the amount is counted.
  const auto type = store::StoreProductExtensions::GetProductRewardType(*Product.Product, defaultType);
  RewardType = type;
  switch (type) {
    case api::shared::RewardType::CollectablesBox:
      TotalRewardAmount = RewardExtensions::GetTotalWildcardsAmount(rewards);
      break;
    case api::shared::RewardType::Currency:
      TotalRewardAmount = RewardExtensions::GetTotalDiamondsAmount(rewards);
      break;
    default:
      TotalRewardAmount = RewardExtensions::GetTotalRewardByType(rewards, type);
  }
}

void CatalogProductRewardInfoView::SetupView(const CatalogProductData& data) {
  using api::shared::RewardType;
  _productId = data.Product.Product->ProductId;
  _index = data.IndexInCatalog;
  // A reset time without ItResets is dropped, so UpdateTime then leaves the button alone.
  _resetTime = data.ItResets ? data.ProductResetTime : std::nullopt;

  const std::string amount = utils::CurrencyFormatUtil::Format(data.TotalRewardAmount, false);
  // At most one panel stays visible; for a type other than these four, all are hidden.
  const auto show = [&](const Record<Amount>& panel, RewardType type, const char* unit = "") {
    panel->Panel->SetActive(data.RewardType == type);
    if (data.RewardType == type) panel->Label->SetText(amount + unit);
  };
  show(Coins, RewardType::Coins);
  show(Gems, RewardType::Gems);
  show(Diamonds, RewardType::Currency);
  show(Wildcards, RewardType::CollectablesBox, kWildcardsPointsText);
  PriceText->SetText(
      store::StoreProductExtensions::GetLocalizedPrice(data.Product.StoreProduct.get(), *data.Product.Product));
  BuyButton->Clicked += {this, &CatalogProductRewardInfoView::OnBuyClicked};
}

void CatalogProductRewardInfoView::UpdateTime(DateTime now) {
  if (!_resetTime) return;
  // With a reset at 12:00 the button still works at 11:58, but not at 11:59 or after the reset.
  BuyButton->Interactable = (*_resetTime - now).TotalMinutes() >= InteractableUntilMinutesRemaining;
}

void CatalogProductInformationView::SetupView(const std::vector<CatalogProductData>& products,
                                              const std::optional<std::string>& selectedProductId) {
  // Stays 0 if no id is given or none matches, since an empty optional equals no string.
  int selectedIndex = 0;
  for (const CatalogProductData& each : products) {
    const bool isSelected = each.Product.Product->ProductId == selectedProductId;
    if (isSelected) selectedIndex = each.IndexInCatalog;
    auto* item = dynamic_cast<CatalogProductRewardInfoView*>(&CreateDropRatesItemView(each.RewardPackData, isSelected));
    // An item of another type gets no product data and no time updates.
    if (!item) continue;
    item->SetupView(each);
    item->PurchaseProduct += {this, &CatalogProductInformationView::OnPurchase};
    _items.emplace_back(item);
  }
  SetupScrollView(selectedIndex);
}

void CatalogProductInformationView::UpdateTime(DateTime now) {
  for (const auto& each : _items) each->UpdateTime(now);
}

}  // namespace qs::shop
