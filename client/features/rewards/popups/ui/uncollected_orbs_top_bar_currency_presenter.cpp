/*
 * Connects the balances above the orbs with the shop and the seasons view. It adds one event to
 * the base presenter and decides which popups stay open.
 */
#include "client/features/rewards/popups/ui/uncollected_orbs_top_bar_currency_presenter.h"

#include "client/core/app/ui_state.h"
#include "client/features/seasons/open_seasons_view_command.h"
#include "client/features/shop/open_shop_commands.h"

namespace qs::rewards {

void UncollectedOrbsTopBarCurrencyPresenter::Initialize() {
  TopBarCurrencyPresenter::Initialize();
  View().OpenRewardsView += {this, &UncollectedOrbsTopBarCurrencyPresenter::OnOpenRewardsView};
}

void UncollectedOrbsTopBarCurrencyPresenter::OpenShop(shop::ShopTab tab) {
  // The popups stay, so the orbs are still there after the shop.
  _openShop.OpenInTabWithHistory(tab, /*closePopups=*/false);
}

void UncollectedOrbsTopBarCurrencyPresenter::OnOpenRewardsView() {
  // Unlike the shop, this closes the popups.
  _openSeasons.Execute(app::UIState::Rewards, /*closePopups=*/true, app::UIState::UncollectedRewards);
}

}  // namespace qs::rewards
