/*
 * Sets up the template of a bar with several currencies and drives its entries while the screen
 * runs. One table fixes which currency each entry stands for, and the finishing step writes it
 * into both the currency list and the list of fly-in targets. The view's methods then find entries
 * by currency, not by position, and pass over a currency that has no entry. Clicks leave through
 * the bar's two events.
 */
#include "client/features/topbar/top_bar_currency_view.h"

#include "engine/assets/skeleton_rule.h"

namespace qs::topbar {
namespace {

using effects::CollectionItemType;
using wallet::CurrencyType;

// The position is the index shared by both lists: entry 1 is gems in Currencies and in
// AnimationTargets.
constexpr struct {
  CurrencyType Currency;
  CollectionItemType Lands;
} kEntries[] = {{CurrencyType::Coins, CollectionItemType::Coins},
                {CurrencyType::Gems, CollectionItemType::Gems},
                {CurrencyType::Diamonds, CollectionItemType::Diamonds},
                {CurrencyType::Zarnel, CollectionItemType::Zarnel}};

// Rewards land on their balances.
void FinishEntries(TopBarCurrencyView& bar) {
  for (std::size_t i = 0; i < std::size(kEntries); ++i) {
    const TopbarCurrencyItem& item = bar.Currencies[i];
    bar.Currencies[i].CurrencyType = kEntries[i].Currency;
    bar.AnimationTargets[i].CollectionItemType = kEntries[i].Lands;
    // Set by hand, because the skeleton rule below leaves this field empty.
    bar.AnimationTargets[i].RectTransform = &item.CurrencyBalance->Rect();
    // As children of the entry's view, balance and button disappear with it in HideCurrency.
    item.CurrencyBalance->Owner().SetParent(item.CurrencyView.Get());
    item.CurrencyButton->Owner().SetParent(item.CurrencyView.Get());
  }
}

[[maybe_unused]] const bool kHasCurrencies =
    AmendSkeleton<TopBarCurrencyView>("_currencies", {.Count = std::size(kEntries)}) &&
    AmendSkeleton<TopBarCurrencyView>("_animationTargetDefinitions", {.Count = std::size(kEntries)}) &&
    AmendSkeleton<TopBarCurrencyView>("_animationTargetDefinitions/RectTransform", {.StaysEmpty = true}) &&
    FinishSkeleton<TopBarCurrencyView>(FinishEntries);

}  // namespace

void TopBarCurrencyView::Initialize() {
  for (const auto& each : Currencies) {
    each->CurrencyButton->Clicked += {this, [this, currency = *each->CurrencyType] { OnClicked(currency); }};
  }
}

// Gems lead to the Stellar tab, and Zarnel to the rewards view instead of the shop.
void TopBarCurrencyView::OnClicked(CurrencyType currency) {
  if (currency == CurrencyType::Coins) OpenShopTab(shop::ShopTab::Coins);
  if (currency == CurrencyType::Gems) OpenShopTab(shop::ShopTab::Stellar);
  if (currency == CurrencyType::Diamonds) OpenShopTab(shop::ShopTab::Diamonds);
  if (currency == CurrencyType::Zarnel) OpenRewardsView();
}

// The key decides, not the amount: {Coins: 500, Zarnel: 0} shows both of these, Zarnel at 0, and
// hides gems and diamonds.
void TopBarCurrencyView::SetCurrenciesToBeDisplayed(const Amounts& balances) {
  for (const auto& each : Currencies) {
    const auto balance = balances.find(*each->CurrencyType);
    if (balance == balances.end()) {
      each->HideCurrency();
    } else {
      each->ShowCurrency();
      each->CurrencyBalance->InitializeWithFormat(balance->second);
    }
  }
}

void TopBarCurrencyView::UpdateCurrency(CurrencyType currency, std::int64_t balance) {
  for (const auto& each : Currencies) {
    if (*each->CurrencyType == currency) each->CurrencyBalance->IncrementTo(balance);
  }
}

// These are gains, where UpdateCurrency takes a new total: for gems at 200, 50 here matches 250
// there.
void TopBarCurrencyView::InitializeCurrencyAnimations(const Amounts& gains) {
  for (const auto& each : Currencies) {
    const auto gain = gains.find(*each->CurrencyType);
    if (gain != gains.end()) each->CurrencyBalance->IncrementBy(gain->second);
  }
}

}  // namespace qs::topbar
