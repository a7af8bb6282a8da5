/*
 * Keeps a screen's currency display in step with the wallet. Initialize shows the stored balances,
 * starts the count to the current ones and registers the places that rewards fly to. After that,
 * wallet events update the view, and a request to store balances is answered for this screen's
 * view type only. Dispose takes the flying targets back.
 */
#include "client/features/topbar/top_bar_currency_presenter.h"

#include "client/core/app/feature_flags.h"
#include "client/core/app/feature_flags_model.h"
#include "client/features/fly_ins/collection_animation_model.h"
#include "client/features/rewards/tiers/tier_rewards_model.h"
#include "client/features/wallet/wallets_model.h"

namespace qs::topbar {

using wallet::CurrencyType;

TopBarCurrencyPresenter::TopBarCurrencyPresenter(ViewType viewType, bool canShowDiamonds)
    : _viewType(viewType),
      _showsDiamonds(canShowDiamonds &&
                     Inject<app::IFeatureFlagsModel>().IsFeatureEnabled(app::FeatureFlags::ShowDiamonds)) {}

void TopBarCurrencyPresenter::Initialize() {
  View().OpenShopTab += {this, &TopBarCurrencyPresenter::OpenShop};
  _wallets.DisplayBalanceChanged += {this, &TopBarCurrencyPresenter::OnDisplayBalanceChanged};
  ShowBalances();
  // Subscribed after ShowBalances, so nothing raised during it can store balances anew while they
  // are being read and reset.
  _storedBalances.ViewBalanceValuesChange += {this, &TopBarCurrencyPresenter::OnViewBalanceValuesChange};
  for (const auto& each : View().AnimationTargets) {
    _animations.RegisterTarget(each->CollectionItemType, *each->RectTransform);
  }
}

// The order matters: both reads need the stored values, which the reset then clears. With 100
// coins stored and 130 owned, the display starts at 100 and counts the difference of 30.
void TopBarCurrencyPresenter::ShowBalances() {
  View().SetCurrenciesToBeDisplayed(SupportedCurrencies(_storedBalances.GetStoredBalanceValues(_viewType)));
  View().InitializeCurrencyAnimations(
      SupportedCurrencies(_storedBalances.GetStoredAndCurrentBalanceValuesDifferences(_viewType)));
  _storedBalances.ResetStoredBalanceValues(_viewType);
}

TopBarCurrencyView::Amounts TopBarCurrencyPresenter::SupportedCurrencies(
    const wallet::StoredWalletBalanceValues& values) const {
  TopBarCurrencyView::Amounts amounts{
      {CurrencyType::Coins, values.Coins}, {CurrencyType::Gems, values.Gems}, {CurrencyType::Zarnel, values.Zarnels}};
  // Without this entry the view gets no diamonds at all, rather than an amount of 0.
  if (_showsDiamonds) amounts[CurrencyType::Diamonds] = values.Diamonds;
  return amounts;
}

void TopBarCurrencyPresenter::OnTransitionInFinished() {
  // Also calls the handler at once, so the present count appears without waiting for a change.
  _tierRewards.UncollectedRewardsCount().AddListenerAndCallIt(
      {this, &TopBarCurrencyPresenter::OnUncollectedRewardsCount});
}

void TopBarCurrencyPresenter::OnDisplayBalanceChanged(CurrencyType currency, std::int64_t balance) {
  // Diamonds that the view was not given must not be updated either.
  if (_showsDiamonds || currency != CurrencyType::Diamonds) View().UpdateCurrency(currency, balance);
}

// Raised just before opened orbs are revealed, for example.
void TopBarCurrencyPresenter::OnViewBalanceValuesChange(ViewType viewType) {
  if (viewType == _viewType) _storedBalances.StoreBalanceValues(viewType);
}

void TopBarCurrencyPresenter::Dispose() {
  if (HasView()) {
    for (const auto& each : View().AnimationTargets) {
      // A target may already have been destroyed along with its part of the screen, so it is
      // tested before it is dereferenced.
      if (each->RectTransform) _animations.RemoveTarget(each->CollectionItemType, *each->RectTransform);
    }
  }
  // Called even when there is no view left.
  _animations.OnAnimationTargetsRemoved();
}

}  // namespace qs::topbar
