/*
 * Fills the product popup: one item per product, with its reward amount, its price and a buy
 * button. The popup's SetupView creates the items through the drop rate base class, subscribes to
 * their purchase events and keeps them in _items. UpdateTime then passes the clock on to those
 * items, so it has an effect only after SetupView.
 */
#include "client/features/shop/ui/catalog_product_information_view.h"

#include "api/payments/records.h"
#include "base/format.h"
#include "client/core/utils/currency_format_util.h"
#include "client/features/store/store_product_extensions.h"
#include "engine/assets/skeleton_rule.h"

namespace qs::shop {
namespace {

constexpr const char* kWildcardsPointsText = " PTS";

// Initialising this constant runs AmendSkeleton, which makes the items of the template
// CatalogProductRewardInfoView. The cast in SetupView below depends on that.
const bool kItemsShowProducts = AmendSkeleton<CatalogProductInformationView>(
    "_itemTemplate", {.Make = &ComponentType::Of<CatalogProductRewardInfoView>()});

// The store's localized price wins. Otherwise the server amount is shown in dollars without
// trailing zeros, so 5.00 gives $5, and a product without a price gives an empty text.
std::string PriceOf(const CatalogProduct& product) {
  if (product.StoreProduct) return store::StoreProductExtensions::GetLocalizedPrice(*product.StoreProduct);
  const auto& price = product.Product->Price;
  return price ? Format("${0:0.##}", price->Amount) : "";
}

}  // namespace

void CatalogProductRewardInfoView::SetupView(const CatalogProductData& data) {
  using api::shared::RewardType;
  _productId = data.Product.Product->ProductId;
  _index = data.IndexInCatalog;
  // Without a reset time UpdateTime returns early and leaves the buy button as it is.
  _resetTime = data.ItResets ? data.ProductResetTime : std::nullopt;

  const std::string amount = utils::CurrencyFormatUtil::Format(data.TotalRewardAmount, false);
  const auto show = [&](const Record<Amount>& panel, RewardType type, const char* unit = "") {
    panel->Panel->SetActive(data.RewardType == type);
    if (data.RewardType == type) panel->Label->SetText(amount + unit);
  };
  show(Coins, RewardType::Coins);
  show(Gems, RewardType::Gems);
  show(Diamonds, RewardType::Currency);
  show(Wildcards, RewardType::CollectablesBox, kWildcardsPointsText);
  PriceText->SetText(PriceOf(data.Product));
  BuyButton->Clicked += {this, &CatalogProductRewardInfoView::OnBuyClicked};
}

void CatalogProductRewardInfoView::UpdateTime(DateTime now) {
  if (!_resetTime) return;
  // The limit itself still counts: with a limit of 5, the button works at 5.0 minutes left and
  // stops at 4.9.
  BuyButton->Interactable = (*_resetTime - now).TotalMinutes() >= InteractableUntilMinutesRemaining;
}

void CatalogProductInformationView::SetupView(const std::vector<CatalogProductData>& products,
                                              const std::optional<std::string>& selectedProductId) {
  // Stays 0 if no product matches or nothing is selected, so the list then scrolls to index 0.
  int selectedIndex = 0;
  for (const CatalogProductData& each : products) {
    const bool isSelected = each.Product.Product->ProductId == selectedProductId;
    if (isSelected) selectedIndex = each.IndexInCatalog;
    auto* item = dynamic_cast<CatalogProductRewardInfoView*>(&CreateDropRatesItemView(each.RewardPackData, isSelected));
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
