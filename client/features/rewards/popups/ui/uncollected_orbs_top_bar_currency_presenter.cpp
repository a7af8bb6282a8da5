#include "client/features/rewards/popups/ui/uncollected_orbs_top_bar_currency_presenter.h"

#include "client/core/app/ui_state.h"
#include "client/features/fly_ins/collection_animation_model.h"
#include "client/features/rewards/tiers/tier_rewards_model.h"
#include "client/features/seasons/open_seasons_view_command.h"
#include "client/features/shop/open_shop_commands.h"
#include "client/features/wallet/wallets_model.h"

namespace qs::rewards {

using wallet::CurrencyType;

void UncollectedOrbsTopBarCurrencyPresenter::Initialize() {
  View().OpenShopTab += {this, &UncollectedOrbsTopBarCurrencyPresenter::OnOpenShopTab};
  View().OpenRewardsView += {this, &UncollectedOrbsTopBarCurrencyPresenter::OnOpenRewardsView};
  _wallets.DisplayBalanceChanged += {this, &UncollectedOrbsTopBarCurrencyPresenter::OnDisplayBalanceChanged};
  ShowBalances();
  _storedBalances.ViewBalanceValuesChange += {this, &UncollectedOrbsTopBarCurrencyPresenter::OnViewBalanceValuesChange};
  for (const auto& each : View().AnimationTargets) {
    _animations.RegisterTarget(each->CollectionItemType, *each->RectTransform);
  }
}

void UncollectedOrbsTopBarCurrencyPresenter::ShowBalances() {
  constexpr auto kView = ViewType::UncollectedRewards;
  View().SetCurrenciesToBeDisplayed(SupportedCurrencies(_storedBalances.GetStoredBalanceValues(kView)));
  View().InitializeCurrencyAnimations(
      SupportedCurrencies(_storedBalances.GetStoredAndCurrentBalanceValuesDifferences(kView)));
  _storedBalances.ResetStoredBalanceValues(kView);
}

topbar::TopBarCurrencyView::Amounts UncollectedOrbsTopBarCurrencyPresenter::SupportedCurrencies(
    const wallet::StoredWalletBalanceValues& values) const {
  topbar::TopBarCurrencyView::Amounts amounts{
      {CurrencyType::Coins, values.Coins}, {CurrencyType::Gems, values.Gems}, {CurrencyType::Zarnel, values.Zarnels}};
  if (_showsDiamonds) amounts[CurrencyType::Diamonds] = values.Diamonds;
  return amounts;
}

void UncollectedOrbsTopBarCurrencyPresenter::OnTransitionInFinished() {
  _tierRewards.UncollectedRewardsCount().AddListenerAndCallIt(
      {this, &UncollectedOrbsTopBarCurrencyPresenter::OnUncollectedRewardsCount});
}

void UncollectedOrbsTopBarCurrencyPresenter::OnOpenShopTab(shop::ShopTab tab) {
  _openShop.OpenInTabWithHistory(tab, /*closePopups=*/false);
}

void UncollectedOrbsTopBarCurrencyPresenter::OnOpenRewardsView() {
  _openSeasons.Execute(app::UIState::Rewards, /*closePopups=*/true, app::UIState::UncollectedRewards);
}

void UncollectedOrbsTopBarCurrencyPresenter::OnDisplayBalanceChanged(CurrencyType currency, std::int64_t balance) {
  if (_showsDiamonds || currency != CurrencyType::Diamonds) View().UpdateCurrency(currency, balance);
}

// Raised just before opened orbs are revealed.
void UncollectedOrbsTopBarCurrencyPresenter::OnViewBalanceValuesChange(ViewType view) {
  if (view == ViewType::UncollectedRewards) _storedBalances.StoreBalanceValues(view);
}

void UncollectedOrbsTopBarCurrencyPresenter::Dispose() {
  if (HasView()) {
    for (const auto& each : View().AnimationTargets) {
      if (each->RectTransform) _animations.RemoveTarget(each->CollectionItemType, *each->RectTransform);
    }
  }
  _animations.OnAnimationTargetsRemoved();
}

}  // namespace qs::rewards
