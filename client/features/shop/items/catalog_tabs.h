/*
 * Gives each currency's tab a class of its own on top of the shared panels, with only shards and
 * orbs adding parts to them. The orbs tab is the one that builds on the panel without a piggy
 * bank.
 */
#pragma once

#include "client/features/shop/items/shop_panel_with_piggy_bank_view.h"
#include "client/gui/views/info_popup_view_without_transition.h"

namespace qs::shop {

// Sets no Tab and so keeps the value it inherits.
class CoinsShopTab final : public ShopPanelWithPiggyBankView {};

class GemsShopTab final : public ShopPanelWithPiggyBankView {
 public:
  // The tab that sells gems is called Stellar in ShopTab.
  GemsShopTab() { Tab = ShopTab::Stellar; }
};

class DiamondsShopTab final : public ShopPanelWithPiggyBankView {
 public:
  DiamondsShopTab() { Tab = ShopTab::Diamonds; }
};

// Shards come in two currencies, each with a balance. The information buttons open a popup of the tab's own.
class ShardsShopTab final : public ShopPanelWithPiggyBankView {
 public:
  Ref<ShopBalanceView> SpecialShardsBalance{"_specialShardsCurrencyBalanceView"};
  // May be null, so check it before use as OnInformationButtonClick does.
  Ref<views::InfoPopupViewWithoutTransition> CatalogInfoPopup{"_shardsCatalogInfoPopup", Presence::Optional};

  ShardsShopTab() { Tab = ShopTab::Shards; }

 protected:
  void OnInformationButtonClick(const ShopItemView& item) override;
};

class OrbsShopTab final : public ShopPanelView {
 public:
  Ref<GameObject> ZappySection{"_zappySection"};

  OrbsShopTab() { Tab = ShopTab::Orbs; }

  void Configure(bool isPortrait, bool showZappySection);
};

}  // namespace qs::shop
