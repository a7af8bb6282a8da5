/*
 * Fills the top bar with balances and keeps them current. On opening, it shows the balances stored
 * for this screen and runs them up by what was gained since; after that, the wallets' display
 * balances drive the counters. It also offers the bar's icons and counters to the collection
 * animations as targets, and Dispose has to withdraw them again.
 */
#include "client/features/starscapes/shop/ui/starscapes_top_bar_widget_presenter.h"

#include "client/core/app/ab_experiments.h"
#include "client/features/fly_ins/collection_animation_model.h"
#include "client/features/rewards/tiers/tier_rewards_model.h"
#include "client/features/shop/open_shop_commands.h"
#include "client/features/wallet/wallet_model.h"
#include "client/gui/views/payload.h"
#include "client/gui/views/quellstar_view_manager.h"
#include "client/gui/views/view_definitions.h"

namespace qs::starscapes {

using wallet::StoredWalletBalanceViewType;

void StarscapesTopBarWidgetPresenter::Initialize() {
  ListenToButtons();
  ShowBalances();
  RegisterAnimationTargets();
  View().SetupUncollectedOrbsWidget(app::TopBarAbExperiment::IsTopBarRedesignEnabled(_abTests));
  // Calls the listener at once as well, so the count is right before the first change.
  _tierRewards.UncollectedRewardsCount().AddListenerAndCallIt(
      {this, &StarscapesTopBarWidgetPresenter::OnUncollectedRewardsChanged});
}

void StarscapesTopBarWidgetPresenter::ListenToButtons() {
  View().InfoButtonClicked +=
      {this, [this](StarscapesInfoPage page) {
         _viewManager.OpenView(views::ViewDefinitions::StarscapesInfo, {.Payload = views::Payload(page)});
       }};
  View().BuyCoinsClicked +=
      {this, [this] { _openShop.OpenInTabWithHistory(shop::ShopTab::Coins, /*closePopups=*/false); }};
  View().BuyGemsClicked +=
      {this, [this] { _openShop.OpenInTabWithHistory(shop::ShopTab::Stellar, /*closePopups=*/false); }};
}

void StarscapesTopBarWidgetPresenter::ShowBalances() {
  const StoredWalletBalanceViewType screen = View().StoredViewType;
  const auto stored = _storedBalances.GetStoredBalanceValues(screen);
  // Both reads have to come before the reset below, which would otherwise take away the values
  // they rely on.
  const auto gained = _storedBalances.GetStoredAndCurrentBalanceValuesDifferences(screen);
  const auto show = [](widgets::IncrementalCurrencyComponent& display, std::int64_t balance, std::int64_t gain) {
    display.InitializeWithFormat(balance);
    // With 100 stored and a gain of 30, the display starts at 100 and counts up to 130. A gain of
    // zero or less starts no count.
    if (gain > 0) display.IncrementBy(gain);
  };
  View().Gems->ShouldPlayDecrementAnimation = true;
  show(*View().Coins, stored.Coins, gained.Coins);
  show(*View().Gems, stored.Gems, gained.Gems);
  show(*View().Zarnel, stored.Zarnels, gained.Zarnels);
  if (screen != StoredWalletBalanceViewType::None) _storedBalances.ResetStoredBalanceValues(screen);

  // Listening starts once the displays have their first values, so IncrementTo has a number to
  // start from.
  _coins.DisplayBalance().OnChange += {this, &StarscapesTopBarWidgetPresenter::OnCoinsChanged};
  _gems.DisplayBalance().OnChange += {this, &StarscapesTopBarWidgetPresenter::OnGemsChanged};
  _zarnel.DisplayBalance().OnChange += {this, &StarscapesTopBarWidgetPresenter::OnZarnelChanged};
}

void StarscapesTopBarWidgetPresenter::RegisterAnimationTargets() {
  _flights.RegisterTargets(View().AnimationTargets);
  for (const auto& each : View().AnimationCounters) {
    _flights.RegisterIncrementalCurrencyComponent(each->ItemType, *each->CurrencyComponent);
  }
}

void StarscapesTopBarWidgetPresenter::Dispose() {
  // The presenter may be disposed of without a view, and then there are no targets to look up.
  if (HasView()) {
    for (const auto& each : View().AnimationTargets) {
      // The element may already be gone while its entry is still in the list, so each pointer is
      // tested before it is dereferenced.
      if (each->RectTransform) _flights.RemoveTarget(each->CollectionItemType, *each->RectTransform);
    }
    for (const auto& each : View().AnimationCounters) {
      if (each->CurrencyComponent) {
        _flights.RemoveIncrementalCurrencyComponent(each->ItemType, *each->CurrencyComponent);
      }
    }
  }
  // Comes after the removals, and is sent even if there was no view.
  _flights.OnAnimationTargetsRemoved();
}

}  // namespace qs::starscapes
