/*
 * Runs a row of currency buttons of which at most one is selected. A click on a button reaches
 * ShopCurrencyListView, which updates the selection and then raises its own event with the
 * currency. Each button stores its sale, perk and selection flags and derives what is visible from
 * all three in ShowState, so the setters can be called in any order.
 */
#include "client/features/shop/ui/shop_currency_list_view.h"

#include <algorithm>

#include "engine/scene/game_object.h"

namespace qs::shop {
namespace {

using store::ShopCurrency;

// Each loop over the buttons uses this list. A new currency needs an entry here as well as a case
// in ButtonOf.
constexpr ShopCurrency kButtonCurrencies[] = {ShopCurrency::Coins, ShopCurrency::Gems, ShopCurrency::Diamonds,
                                              ShopCurrency::Orbs, ShopCurrency::Shards};

}  // namespace

void ShopViewCurrencyButton::OnCreated() {
  // Applies just the selection; the badges are first set by ShowState, which each setter calls.
  SelectedCurrencyBackground->SetActive(_isSelected);
  CurrencyButton->Clicked += {this, [this] { CurrencySelected(); }};
}

void ShopViewCurrencyButton::ShowSaleBadge(bool show) {
  _showSaleBadge = show;
  ShowState();
}

void ShopViewCurrencyButton::ShowShopPerkBadge(bool show) {
  _showShopPerkBadge = show;
  ShowState();
}

void ShopViewCurrencyButton::SetSelected(bool isSelected) {
  _isSelected = isSelected;
  ShowState();
}

void ShopViewCurrencyButton::ShowState() {
  SelectedCurrencyBackground->SetActive(_isSelected);
  SaleBadge->SetActive(!_isSelected && _showSaleBadge);
  // With both flags set on an unselected button, the sale badge shows and the perk badge stays
  // off. Once the sale ends, the perk badge appears without another call.
  ShopPerkBadge->SetActive(!_isSelected && _showShopPerkBadge && !_showSaleBadge);
}

void ShopCurrencyListView::OnCreated() {
  for (const ShopCurrency currency : kButtonCurrencies) {
    ShopViewCurrencyButton* button = ButtonOf(currency);
    if (!button) continue;
    button->CurrencySelected += {this, [this, currency] {
                                   // The row is updated before the event goes out, so listeners
                                   // already find the new selection.
                                   SelectCurrency(currency);
                                   CurrencySelected(currency);
                                 }};
  }
}

void ShopCurrencyListView::Initialize(const std::vector<ShopCurrency>& availableCurrencies) {
  for (const ShopCurrency currency : kButtonCurrencies) {
    ShopViewCurrencyButton* button = ButtonOf(currency);
    if (!button) continue;
    // Clears the sale badge from an earlier setup, so a sale has to be set after this call. The
    // perk flag and the selection are kept.
    button->ShowSaleBadge(false);
    button->Owner().SetActive(std::ranges::find(availableCurrencies, currency) != availableCurrencies.end());
  }
}

void ShopCurrencyListView::SelectCurrency(ShopCurrency currency) {
  for (const ShopCurrency each : kButtonCurrencies) {
    if (auto* button = ButtonOf(each)) button->SetSelected(each == currency);
  }
}

void ShopCurrencyListView::SetSaleOnCurrencyListView(ShopCurrency currency, bool isOnSale) {
  if (auto* button = ButtonOf(currency)) button->ShowSaleBadge(isOnSale);
}

void ShopCurrencyListView::SetShopPerkOnCurrencyListView(ShopCurrency currency, bool hasPerk) {
  if (auto* button = ButtonOf(currency)) button->ShowShopPerkBadge(hasPerk);
}

ShopViewCurrencyButton* ShopCurrencyListView::ButtonOf(ShopCurrency currency) const {
  switch (currency) {
    case ShopCurrency::Coins:
      return CoinsButton.Get();
    case ShopCurrency::Gems:
      return GemsButton.Get();
    case ShopCurrency::Diamonds:
      return DiamondButton.Get();
    case ShopCurrency::Orbs:
      return OrbsButton.Get();
    case ShopCurrency::Shards:
      return ShardsButton.Get();
  }
  // Reached for a currency without a button in this row; callers treat it like a button missing
  // from the template.
  return nullptr;
}

}  // namespace qs::shop
