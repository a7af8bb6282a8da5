#pragma once

#include "client/features/missions/missions_hub_model.h"
#include "client/features/shop/open_shop_commands.h"
#include "client/features/topbar/top_bar_currency_presenter.h"

namespace qs::seasons {

// The balances above the seasons screen. Its Zarnel button leads to the rewards tab.
class SeasonsTopbarView final : public topbar::TopBarCurrencyView {};

class SeasonsTopbarPresenter final : public topbar::TopBarCurrencyPresenter {
 public:
  SeasonsTopbarPresenter()
      : TopBarCurrencyPresenter(ViewType::Seasons,
                                /*canShowDiamonds=*/!Inject<missions::IMissionsHubModel>().IsFeatureEnabled()) {}

 private:
  void OpenShop(shop::ShopTab tab) override { _shop.OpenInTab(tab); }

  shop::IOpenShopCommands& _shop = Inject<shop::IOpenShopCommands>();
};

}  // namespace qs::seasons
