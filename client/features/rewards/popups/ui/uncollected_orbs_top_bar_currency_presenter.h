/*
 * Declares the currency bar presenter for the orbs popup. It reuses the general top bar presenter
 * and replaces only where its buttons lead.
 */
#pragma once

#include "client/features/rewards/popups/ui/uncollected_orbs_top_bar_currency_view.h"
#include "client/features/topbar/top_bar_currency_presenter.h"

namespace qs::seasons {
class IOpenSeasonsViewCommand;
}
namespace qs::shop {
class IOpenShopCommands;
}

namespace qs::rewards {

// Counts up what opened orbs have granted.
class UncollectedOrbsTopBarCurrencyPresenter final : public topbar::TopBarCurrencyPresenter {
 public:
  // The view type tells the base class which bar this is, so it must fit the popup that shows the
  // bar.
  UncollectedOrbsTopBarCurrencyPresenter() : TopBarCurrencyPresenter(ViewType::UncollectedRewards) {}

  void Initialize() override;

 private:
  void OpenShop(shop::ShopTab tab) override;
  void OnOpenRewardsView();

  seasons::IOpenSeasonsViewCommand& _openSeasons = Inject<seasons::IOpenSeasonsViewCommand>();
  shop::IOpenShopCommands& _openShop = Inject<shop::IOpenShopCommands>();
};

}  // namespace qs::rewards
