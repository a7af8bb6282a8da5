/*
 * Declares the shop screen: references to its scene parts, the calls that fill and update them,
 * and the little state kept between calls. Configure has to come first, because it stores the data
 * that opening the drip package tab and updating the time rely on. Afterwards single parts can be
 * refreshed without a complete new model.
 */
#pragma once

#include <array>
#include <utility>

#include "client/features/shop/items/catalog_tabs.h"
#include "client/features/shop/ui/drip_package_shop_tab.h"
#include "client/features/shop/ui/shop_currency_list_view.h"
#include "client/features/shop/ui/shop_tab_view.h"
#include "client/features/shop/ui/shop_view_model.h"
#include "client/gui/views/closable_view.h"

namespace qs::shop {

class ShopView final : public views::BaseClosableView {
 public:
  Event<> SynchroniseDisplayBalance;  // the shown tab needs exact balances

  Ref<CoinsShopTab> CoinsTab{"_coinsShopTab"};
  Ref<GemsShopTab> GemsTab{"_gemsShopTab"};
  Ref<DiamondsShopTab> DiamondsTab{"_diamondsShopTab"};
  Ref<OrbsShopTab> OrbsTab{"_orbsShopTab"};
  Ref<ShardsShopTab> ShardsTab{"_shardsShopTab"};
  Ref<DripPackageShopTab> DripPackageTab{"_dripPackageShopTab"};
  Ref<GameObject> LoadingPanel{"_loadingPanel"};
  Ref<GameObject> Content{"_content"};
  Ref<GameObject> BackgroundContent{"_backgroundContent", Presence::Optional};
  Ref<GameObject> Footer{"_footer"};
  Ref<ShopTabView> TabView{"_tabView"};
  Ref<ShopCurrencyListView> CurrencyListView{"_currencyListView"};

  void Initialize() override;
  void OnBackButtonPressed() override;

  // Points at the view's own panels without owning them. The array size is fixed, so a further
  // currency needs a new size as well as a new pair.
  std::array<std::pair<store::ShopCurrency, ShopPanelView*>, 5> ShopTabs() const;

  // May be called again while the shop is open.
  void Configure(const ShopViewModel& model);
  // Called in every frame.
  void ConfigureDripPackage(const ShopViewDripPackageViewModel& model);
  void OpenTab(ShopTab tab);
  void OnIsInitialisingChanged(bool isInitialising);
  void SetDripPackageTabUIInteractable(bool isInteractable);
  void ChangeBalance(wallet::CurrencyType currency, std::int64_t balance);
  void UpdateCurrentTime(DateTime now);
  void SetSaleOnCurrencyListView(store::ShopCurrency currency, bool isOnSale) {
    CurrencyListView->SetSaleOnCurrencyListView(currency, isOnSale);
  }
  void SetShopPerkOnCurrencyListView(store::ShopCurrency currency, bool hasPerk) {
    CurrencyListView->SetShopPerkOnCurrencyListView(currency, hasPerk);
  }

 private:
  void ConfigurePanels(const ShopViewModel& model);
  void SetInitialCurrencies(const std::map<wallet::CurrencyType, std::int64_t>& balances);
  void OpenCurrency(store::ShopCurrency currency);
  void ShowCurrencyTab(store::ShopCurrency currency);
  void ShowFooter();
  std::vector<ShopBalanceView*> BalancesOf(wallet::CurrencyType currency) const;

  // The last model received, so that OpenTab can fill the tab without being given one.
  ShopViewDripPackageViewModel _dripPackage;
  // The model's piggy bank data with the season's end added, reused at each time update.
  PiggyBankPanelConfig _piggyBanks;
  // Set by OpenTab and cleared by ShowCurrencyTab; while false, drip package updates reach only
  // the buttons.
  bool _isDripPackageShown = false;
  // Stays true once the panels have been configured, including during a later Configure.
  bool _tabsInitialized = false;
};

}  // namespace qs::shop
