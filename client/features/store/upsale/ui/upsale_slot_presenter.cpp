/*
 * Runs the popup from its opening through payment and spin to its closing. A successful purchase
 * stores the bought rewards in _rewards and spins the reels; Collect, or Dispose if nobody
 * collects, brings them to the displayed balances. Collect and the close button both end in
 * Dismiss, which leaves directly or first claims the orbs in CollectOrbs. The payment can outlast
 * the view, so its callbacks check _isDisposed before they touch it.
 */
#include "client/features/store/upsale/ui/upsale_slot_presenter.h"

#include <algorithm>
#include <utility>

#include "api/payments/records.h"
#include "api/shared/records.h"
#include "base/log/log.h"
#include "base/promise_bridge.h"
#include "client/core/app/background_restart_manager.h"
#include "client/core/app/catalog_reload_manager.h"
#include "client/core/app/ui_state_model.h"
#include "client/core/errors/error_catalogue.h"
#include "client/core/errors/error_reporter.h"
#include "client/features/collectables/collectables_model.h"
#include "client/features/collectables/open_collectables_command.h"
#include "client/features/payments/product_types.h"
#include "client/features/payments/store/store_product.h"
#include "client/features/rewards/award_extensions.h"
#include "client/features/rewards/odds/reward_pack_drop_rates_model.h"
#include "client/features/rewards/reveal/show_reward_pack_reveal_command.h"
#include "client/features/rewards/reward_type_extensions.h"
#include "client/features/rewards/uncollected/refresh_uncollected_rewards_and_orb_balance_command.h"
#include "client/features/rewards/uncollected/uncollected_rewards_collection_helper.h"
#include "client/features/store/store_model.h"
#include "client/features/store/store_transaction_processor.h"
#include "client/features/store/upsale/enhanced_award_extension.h"
#include "client/features/store/upsale/impl/upsale_awards.h"
#include "client/features/store/upsale/ui/upsale_orbs_info_popup.h"
#include "client/features/store/upsale/upsale_analytics_model.h"
#include "client/features/wallet/wallets_model.h"
#include "client/gui/views/orientation_manager.h"
#include "client/gui/views/quellstar_view_manager.h"
#include "client/gui/views/view_definitions.h"

namespace qs::store {

using api::shared::AwardType;
using errors::PaymentError;
using rewards::RewardTypeExtensions;

// The listeners and the blocks come first: the popup must be possible to close even if its template is incomplete.
void UpsaleSlotPresenter::Initialize() {
  View().CloseClicked += {this, &UpsaleSlotPresenter::Dismiss};
  View().CollectButtonClicked += {this, &UpsaleSlotPresenter::Collect};
  View().PurchaseClicked += {this, &UpsaleSlotPresenter::Purchase};
  View().OrbInfoClicked += {this, &UpsaleSlotPresenter::OpenOrbInfoView};
  _uiState.UpdateState(app::UIState::Upsale, true);
  // Held for as long as the popup lives; Dispose lifts it.
  _backgroundRestarts.BlockRestartInBackground();

  const UpsaleSlotViewConfig config{
      .UpsaleOffer = _payload.UpsaleOffer,
      .UpsaleType = MainAwardType(),
      .BundleHasOrbs = _payload.BundleHasOrbs,
      .CanPurchaseUpsaleOffer = !UpsaleAwards::Of(_payload.UpsaleOffer.get()).empty(),
  };
  View().Configure(config);
  // Runs beside the popup, which can be used while the drop rates are still loading.
  Spawn(PopulateInfoPopup(config, Token()));
  View().SetBackgroundImage(_orientation.IsInPortraitGame());
  _analytics.LogUpsaleOpened(CatalogId());
}

void UpsaleSlotPresenter::Dispose() {
  // Tells a payment that is still running that there is no view left to update.
  _isDisposed = true;
  _backgroundRestarts.UnblockRestartInBackground();
  _catalogReloads.UnBlockCatalogReload();
  _uiState.UpdateState(app::UIState::Upsale, false);
  // Covers a popup that closes after a purchase without Collect. If the rewards were collected,
  // the list is already empty and this does nothing.
  SynchroniseBalances();
}

// Chooses the award that the popup is built around. The type of the product just bought comes
// first, if it is on offer; then Gems for the secondary catalog; then the first award of Coins or
// Gems; then the first award of all. After a Gems product, an offer of Zarnel and Coins gives
// Coins, provided the catalog rule does not apply, because Gems is not offered and Zarnel is
// passed over.
AwardType UpsaleSlotPresenter::MainAwardType() const {
  const auto awards = UpsaleAwards::Of(_payload.UpsaleOffer.get());
  const auto isOffered = [&](AwardType type) {
    return std::ranges::any_of(awards, [type](const auto& each) { return each->Award->Type == type; });
  };
  using payments::CatalogType;
  using payments::ProductType;
  if (_payload.ProductType == ProductType::Coins && isOffered(AwardType::Coins)) return AwardType::Coins;
  if (_payload.ProductType == ProductType::Gems && isOffered(AwardType::Gems)) return AwardType::Gems;
  if (_payload.PurchasedProductCatalogId == CatalogType::Secondary && isOffered(AwardType::Gems)) {
    return AwardType::Gems;
  }
  for (const auto& each : awards) {
    if (each->Award->Type == AwardType::Coins || each->Award->Type == AwardType::Gems) return each->Award->Type;
  }
  return awards.empty() ? AwardType::Unknown : awards.front()->Award->Type;
}

std::string UpsaleSlotPresenter::CatalogId() const {
  return _payload.UpsaleOffer ? _payload.UpsaleOffer->CatalogId().value_or("") : "";
}

Task<> UpsaleSlotPresenter::PopulateInfoPopup(UpsaleSlotViewConfig config, CancellationToken closed) {
  auto orbs = UpsaleAwards::RewardPackIds(config.UpsaleOffer.get());
  // Without orbs there are no names to fetch, so the table is filled straight away.
  if (!orbs.empty()) {
    const Task<> fetch = _dropRates.GetRewardPackDropRates(std::move(orbs));
    fetch.Ignore();
    co_await fetch.Ended();
    // The view may have closed during the wait, so this must come before it is used. After a
    // failed fetch the table stays unfilled.
    if (closed.IsCancelled() || fetch.IsFailed()) co_return;
    config.RewardDropRates = _dropRates.DropRates();
  }
  View().PopulateDropRatesInfoPopup(config);
}

void UpsaleSlotPresenter::OpenOrbInfoView() {
  _viewManager.OpenView(views::ViewDefinitions::UpsaleOrbsInfoPopup,
                        {.Payload = views::Payload(UpsaleOrbsInfoPopupPayload{
                             UpsaleAwards::Of(_payload.UpsaleOffer.get()),
                             UpsaleAwards::RewardPackIds(_payload.UpsaleOffer.get()),
                         })});
}

// The listeners keep the presenter alive, because another popup may replace this one before the payment has ended.
void UpsaleSlotPresenter::Purchase() {
  if (_isDismissed) return;
  const auto self = Self(this);
  const auto processor = _store.GetPurchaseProcessor(_payload.UpsaleOffer);
  // The listeners are attached before the payment starts, so that even an immediate result reaches
  // them.
  processor->OnSuccess +=
      [self](const std::shared_ptr<const TransactionResult>& result) { self->OnPurchased(*result); };
  processor->OnCancel += [self] { self->OnPurchaseCancelled(); };
  processor->OnFail += [self](const errors::Error& error) { self->OnPurchaseFailed(error); };
  processor->ProcessPayment();
}

void UpsaleSlotPresenter::OnPurchased(const TransactionResult& result) {
  const auto won = result.UpsaleAwards.value_or(UpsaleSlotView::AwardInfos());
  const auto orb = std::ranges::find_if(
      won, [](const auto& each) { return each && each->BaseAward && each->BaseAward->Type == AwardType::RewardPack; });
  if (orb != won.end()) {
    // Landing on the orb reel is not enough: one of its final awards must hold more than 0 orbs. A
    // flag that the payload had already set stays set, because the earlier purchase may have
    // brought orbs too.
    _payload.BundleHasOrbs |= std::ranges::any_of(
        (*orb)->FinalAwards, [](const auto& each) { return EnhancedAwardExtension::GetRewardPackAmount(each) > 0; });
  }
  for (const auto& each : won) {
    // Incomplete entries are skipped here, but the spin and the analytics still receive the whole
    // list.
    if (!each || !each->BaseAward) continue;
    for (const auto& reward : rewards::AwardExtensions::GetBoughtRewards({each->BaseAward})) {
      _rewards.push_back(reward);
    }
  }
  // With the popup gone, nobody can press Collect, so the balances are brought up to date here.
  if (_isDisposed) {
    SynchroniseBalances();
  } else {
    View().Spin(won);
  }
  _analytics.LogUpsaleRewards(_payload.PurchasedProductCatalogId, won);
}

void UpsaleSlotPresenter::OnPurchaseCancelled() {
  if (!_isDisposed) View().SetState(UpsaleSlotViewState::Init);
}

void UpsaleSlotPresenter::OnPurchaseFailed(const errors::Error& error) {
  if (error.IsEqual(PaymentError::ResumptionIncomplete())) {
    // Leave is handed to the reporter as its callback, and the popup does not go back to its
    // initial state.
    return _errorReporter.Report(error, {this, &UpsaleSlotPresenter::Leave});
  }
  // A cancellation by the user is no error to report, but it resets the popup just like other
  // failures.
  if (!error.IsEqual(PaymentError::PaymentUserCanceled())) _errorReporter.Report(error);
  OnPurchaseCancelled();
}

void UpsaleSlotPresenter::Collect(Vector3 buttonPosition) {
  if (_isDismissed) return;
  // With orbs the currencies go to their counters directly, and Dismiss claims the orbs
  // afterwards.
  if (_payload.BundleHasOrbs) {
    SynchroniseBalances();
  } else {
    // The exchange empties the list, so Dispose does not handle the same rewards again.
    _collection.SynchroniseRewards(std::exchange(_rewards, {}), buttonPosition, true, false);
  }
  Dismiss();
}

void UpsaleSlotPresenter::SynchroniseBalances() {
  // Emptying the list first makes a second call harmless. Rewards that are not a currency have no
  // wallet balance here and are dropped.
  for (const auto& each : std::exchange(_rewards, {})) {
    if (!RewardTypeExtensions::IsCurrencyType(each->Type)) continue;
    _wallets.SynchroniseDisplayBalance(RewardTypeExtensions::GetRewardCurrencyType(each->Type));
  }
}

void UpsaleSlotPresenter::Dismiss() {
  // The first call goes on and later ones stop here, so the closing is logged and the rewards are
  // handled once.
  if (std::exchange(_isDismissed, true)) return;
  _analytics.LogUpsaleClosed(CatalogId());
  // CollectOrbs calls Leave itself when the claim has ended; leaving here would close the popup
  // too early.
  if (_payload.BundleHasOrbs) return Spawn(CollectOrbs(Token()));
  _refreshRewards.Execute();
  if (_payload.BundleHasCards && _collectables.Availability().Value()->IsAvailable()) {
    _openCollectables.Execute(true, "");
  }
  Leave();
}

Task<> UpsaleSlotPresenter::CollectOrbs(CancellationToken closed) {
  const auto collection = ToTask(_collection.GetLatestUncollectedRewardsAndCollectRewardsFromSourceType(
      rewards::RewardSourceType::PaymentsTransaction, false));
  collection.Ignore();
  co_await collection.Ended();
  // If the popup closed during the claim, there is nothing left to reveal from it or to close.
  if (closed.IsCancelled()) co_return;
  // A failed claim is only logged, and the popup still closes below.
  if (collection.IsFailed()) {
    Log::Warn(this, "Upsale : Claim Rewards Failed {0}", MessageOf(collection.Failure()));
  } else if (const auto result = collection.Result(); result.IsRewardPackPayloadAvailable()) {
    _reveal.Execute(result.Payload, {.ShouldOpenCollectablesHomeAfterReveal = _payload.BundleHasCards});
  }
  Leave();
}

// Does nothing if the reveal or the collectables have already taken this popup's place. They do not always open.
void UpsaleSlotPresenter::Leave() {
  if (HasView() && !View().IsClosing()) CloseView();
}

}  // namespace qs::store
