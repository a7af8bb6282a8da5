/*
 * Fills the shop screen from a view model and decides which tab is visible. Configure stores what
 * later calls need, fills the panels and balances, and ends in OpenTab; tab presses arrive at
 * OpenTab too, while a choice in the currency list goes straight to ShowCurrencyTab. The stored
 * drip package model and the flag for its tab link OpenTab with ConfigureDripPackage: whichever
 * runs, the tab is filled only while it is shown. The clock update waits until the panels have
 * been configured.
 */
#include "client/features/shop/ui/shop_view.h"

#include "client/features/shop/drip_package_model.h"
#include "engine/assets/skeleton_rule.h"

namespace qs::shop {
namespace {

using store::ShopCurrency;
using wallet::CurrencyType;

// Puts the generated parts where the shop switches them on and off.
const bool kPartsLieInTheirTabs = FinishSkeleton<ShopView>([](ShopView& view) {
  ShopTabView& tabs = *view.TabView;
  // Under Content, both disappear while the shop loads, because OnIsInitialisingChanged switches
  // Content off.
  for (GameObject* each : {&tabs.Owner(), &view.CurrencyListView->Owner()}) each->SetParent(&*view.Content);
  // Starting from an empty list leaves one entry for each pair of ShopTabs, which ShowTab later
  // matches by currency.
  tabs.ShopPanels.Clear();
  for (const auto& [currency, panel] : view.ShopTabs()) {
    panel->Owner().SetParent(&*tabs.ShopRoot);
    ShopCurrencyPanelView& shown = tabs.ShopPanels.Add();
    shown.Currency = currency;
    shown.Panel = &panel->Owner();
  }
  view.DripPackageTab->Owner().SetParent(&*tabs.DripPackageRoot);
});

}  // namespace

// CurrencySelected leads to ShowCurrencyTab rather than OpenCurrency, which would select the
// currency in the list again.
void ShopView::Initialize() {
  BaseClosableView::Initialize();
  TabView->TabClicked += {this, &ShopView::OpenTab};
  CurrencyListView->CurrencySelected += {this, &ShopView::ShowCurrencyTab};
}

// While the catalog popup of the shards tab is open, the button closes just the popup; the next
// press reaches the base class.
void ShopView::OnBackButtonPressed() {
  const auto& info = ShardsTab->CatalogInfoPopup;
  info && info->InfoPopup->IsActiveInHierarchy() ? info->Close() : BaseClosableView::OnBackButtonPressed();
}

std::array<std::pair<ShopCurrency, ShopPanelView*>, 5> ShopView::ShopTabs() const {
  return {{{ShopCurrency::Coins, &*CoinsTab},
           {ShopCurrency::Gems, &*GemsTab},
           {ShopCurrency::Diamonds, &*DiamondsTab},
           {ShopCurrency::Orbs, &*OrbsTab},
           {ShopCurrency::Shards, &*ShardsTab}}};
}

void ShopView::Configure(const ShopViewModel& model) {
  std::vector<ShopCurrency> supported;
  for (const auto& [currency, payload] : model.ShopTabPayloads) {
    // A currency without products gets no entry in the list, though its panel is still configured
    // below.
    if (!payload.ShopItemBlueprints.empty()) supported.push_back(currency);
  }
  CurrencyListView->Initialize(supported);
  ConfigurePanels(model);
  // Must come before OpenTab, which fills the drip package tab from the model stored here.
  ConfigureDripPackage(model.DripPackage);
  SetInitialCurrencies(model.Balances);
  OpenTab(model.CurrentShopTab);
}

void ShopView::ConfigurePanels(const ShopViewModel& model) {
  _piggyBanks = model.PiggyBankPanelConfig;
  _piggyBanks.IsAvailable = _piggyBanks.IsPiggyBankAvailable;
  _piggyBanks.SeasonEndTime = model.SeasonEndTime;

  // The payloads need an entry for all five currencies, even one with an empty product list, since
  // at() throws on a missing key.
  const ShopTabPayload& coins = model.ShopTabPayloads.at(ShopCurrency::Coins);
  const ShopTabPayload& orbs = model.ShopTabPayloads.at(ShopCurrency::Orbs);
  CoinsTab->Configure(IsPortrait(), _piggyBanks.IsAvailable);
  GemsTab->Configure(IsPortrait(), _piggyBanks.IsAvailable);
  DiamondsTab->Configure(IsPortrait(), false);
  ShardsTab->Configure(IsPortrait(), false);
  OrbsTab->Configure(IsPortrait(), orbs.ShouldShowZappySection);

  for (const auto& [currency, panel] : ShopTabs()) {
    const ShopTabPayload& payload = model.ShopTabPayloads.at(currency);
    // Orbs and shards show the information icon even if their payload does not ask for it.
    const bool alwaysInforms = currency == ShopCurrency::Orbs || currency == ShopCurrency::Shards;
    panel->PopulateShopItems(payload.ShopItemBlueprints, payload.ShouldShowInfoIcon || alwaysInforms);
  }

  CoinsTab->SetupPiggyBankPanel(_piggyBanks, coins.ShouldShowInfoIcon);
  GemsTab->SetupPiggyBankPanel(_piggyBanks, coins.ShouldShowInfoIcon);
  DiamondsTab->HidePiggyBankPanel();
  ShardsTab->HidePiggyBankPanel();
  // Set last, so that UpdateCurrentTime passes on the piggy bank data only after it has been
  // stored and the panels are set up.
  _tabsInitialized = true;
}

void ShopView::SetInitialCurrencies(const std::map<CurrencyType, std::int64_t>& balances) {
  for (const auto& [currency, balance] : balances) {
    for (ShopBalanceView* each : BalancesOf(currency)) each->SetInitialCurrency(balance);
  }
}

void ShopView::ChangeBalance(CurrencyType currency, std::int64_t balance) {
  for (ShopBalanceView* each : BalancesOf(currency)) each->SetCurrency(balance);
}

// One currency can appear in several places: a coin balance of 500 is written to the coins, drip
// package and orbs tabs. Special shards have their own display inside the shards tab. A currency
// that the shop does not show gives an empty list, so callers do nothing for it.
std::vector<ShopBalanceView*> ShopView::BalancesOf(CurrencyType currency) const {
  switch (currency) {
    case CurrencyType::Coins:
      return {&*CoinsTab, &*DripPackageTab, &*OrbsTab};
    case CurrencyType::Gems:
      return {&*GemsTab};
    case CurrencyType::Diamonds:
      return {&*DiamondsTab};
    case CurrencyType::NormalShards:
      return {&*ShardsTab};
    case CurrencyType::SpecialShards:
      return {&*ShardsTab->SpecialShardsBalance};
    default:
      return {};
  }
}

void ShopView::OpenTab(ShopTab tab) {
  switch (tab) {
    case ShopTab::Coins:
      return OpenCurrency(ShopCurrency::Coins);
    case ShopTab::Stellar:
      return OpenCurrency(ShopCurrency::Gems);
    case ShopTab::Diamonds:
      return OpenCurrency(ShopCurrency::Diamonds);
    case ShopTab::Orbs:
      return OpenCurrency(ShopCurrency::Orbs);
    case ShopTab::Shards:
      return OpenCurrency(ShopCurrency::Shards);
    case ShopTab::DripPackage:
      break;
  }
  // The flag has to be set before ConfigureDripPackage, which otherwise returns without filling
  // the tab. If there is neither a package nor an offer, that call switches on to the coins tab,
  // which clears the flag again.
  _isDripPackageShown = true;
  TabView->ShowDripPackage();
  DripPackageTab->Show();
  ShowFooter();
  ConfigureDripPackage(_dripPackage);
}

void ShopView::OpenCurrency(ShopCurrency currency) {
  CurrencyListView->SelectCurrency(currency);
  ShowCurrencyTab(currency);
}

void ShopView::ShowCurrencyTab(ShopCurrency currency) {
  _isDripPackageShown = false;
  TabView->ShowTab(currency);
  ShowFooter();
  // Raised after the panel is visible, so the listener corrects the balances of a tab that is
  // already open.
  if (currency == ShopCurrency::Shards) SynchroniseDisplayBalance();
}

void ShopView::ShowFooter() {
  if (IsPortrait()) Footer->SetActive(true);
}

void ShopView::ConfigureDripPackage(const ShopViewDripPackageViewModel& model) {
  // Kept even while another tab is shown, so that OpenTab can fill this one at once. OpenTab
  // passes the stored model itself, so this assignment must tolerate the same object on both
  // sides.
  _dripPackage = model;
  const auto& owned = _dripPackage.CurrentDripPackage;
  const auto& offer = _dripPackage.DripPackageBlueprint;
  if (!owned && !offer) {
    TabView->HideDripPackageTab();
    if (_isDripPackageShown) OpenTab(ShopTab::Coins);  // otherwise the shop would be empty
    return;
  }
  // The buttons are updated whichever tab is open, since they also tell the player from elsewhere
  // that a reward is ready.
  TabView->UpdateDripPackageButtons(owned != nullptr, owned && owned->IsReadyToCollect());
  if (!_isDripPackageShown) return;  // OpenTab fills the tab
  // An owned package takes precedence: with both an owned one and an offer present, the offer is
  // not shown.
  if (owned) {
    DripPackageTab->PopulateDripPackageTab(*owned);
  } else {
    DripPackageTab->PopulateDripPackageTab(*offer);
  }
}

void ShopView::OnIsInitialisingChanged(bool isInitialising) {
  CloseButton->Interactable = !isInitialising;
  LoadingPanel->SetActive(isInitialising);
  Content->SetActive(!isInitialising);
  if (BackgroundContent) BackgroundContent->SetActive(!isInitialising);
}

// Shares the close button with OnIsInitialisingChanged; whichever of the two ran last decides
// whether it can be pressed.
void ShopView::SetDripPackageTabUIInteractable(bool isInteractable) {
  CloseButton->Interactable = isInteractable;
  DripPackageTab->ShopButton->Interactable = isInteractable;
}

void ShopView::UpdateCurrentTime(DateTime now) {
  if (!_tabsInitialized) return;
  CoinsTab->UpdateCurrentTime(_piggyBanks, now);
  GemsTab->UpdateCurrentTime(_piggyBanks, now);
}

}  // namespace qs::shop
