/*
 * Runs the collection of a hold-and-spin bonus behind its popup. It fetches the season's symbol
 * and the game's result, keeps the won amounts withheld in the wallets while the view plays the
 * game, and closes the popup at the end. Initialize connects the view's events before it spawns
 * this work, and the result goes to the view after the view has been configured. Finish and
 * Dispose both go through EndCollection, which brings the displayed balances up to date again.
 */
#include "client/features/bonuses/hold_and_spin/ui/hold_and_spin_bonus_presenter.h"

#include <utility>

#include "api/bonuses/records.h"
#include "api/shared/records.h"
#include "base/log/log.h"
#include "client/core/analytics/qs_analytics_model.h"
#include "client/core/errors/error_reporter.h"
#include "client/features/bonuses/bonus_service.h"
#include "client/features/bonuses/timed_bonus_data.h"
#include "client/features/bonuses/zarnel_bonus_model.h"
#include "client/features/fly_ins/collection_animation_model.h"
#include "client/features/fly_ins/collection_animation_payload.h"
#include "client/features/rewards/tiers/tier_rewards_model.h"
#include "client/features/seasons/season_assets_download_manager.h"
#include "client/features/wallet/wallet_model.h"

namespace qs::bonuses {

using api::shared::RewardType;

void HoldAndSpinBonusPresenter::Initialize() {
  View().RequestCoinAnimation += {this, &HoldAndSpinBonusPresenter::OnRequestCoinAnimation};
  View().NothingWon += {this, &HoldAndSpinBonusPresenter::Finish};
  View().SkipOccurred += {this, &HoldAndSpinBonusPresenter::OnSkipOccurred};
  Spawn(Collect(Configure()));
}

void HoldAndSpinBonusPresenter::Dispose() { EndCollection(); }

Task<> HoldAndSpinBonusPresenter::Configure() {
  const CancellationToken token = Token();
  std::shared_ptr<Texture> symbol;
  try {
    symbol = co_await _seasonAssets.GetHoldAndSpinSymbol(_tierRewardsModel.CurrentTier().Value());
  } catch (...) {
    // A failure ends here. The symbol stays null, the view keeps the template's pictures, and
    // Collect can still show the result.
    Log::Warn(this, "The season's symbol can't be shown: {0}", MessageOf(std::current_exception()));
  }
  // The popup can close while the symbol loads, and the view must then be left alone.
  if (!token.IsCancelled()) View().Configure(std::move(symbol));
}

Task<> HoldAndSpinBonusPresenter::Collect(Task<> configured) {
  const CancellationToken token = Token();
  try {
    const auto result = co_await _zarnelBonusModel.BeginCollection();
    // A Dispose that ran during the wait synchronized the balances without this result, so it is
    // done once more. Nothing has been withheld yet.
    if (token.IsCancelled()) co_return SynchronizeBalances();
    // Other coins can land before the reels have shown these.
    _withheld = {_coinWallet.Withhold(View().TotalOf(*result, RewardType::Coins)),
                 _gemWallet.Withhold(View().TotalOf(*result, RewardType::Gems))};
    // The amounts are withheld before this wait, so a Dispose that runs during it finds them in
    // _withheld and lets them go.
    co_await configured;
    if (token.IsCancelled()) co_return;
    View().OnReceiveSpinResult(result);
    Spawn(_bonusService.RefreshBonuses());
  } catch (...) {
    if (token.IsCancelled()) co_return;
    const auto failure = std::current_exception();
    Log::Warn(this, "{0}", MessageOf(failure));
    // The popup has no close button, so the report carries CloseView as the way out.
    _errorReporter.Report(errors::Error::InvalidBonus().CloneWithException(failure),
                          {this, &HoldAndSpinBonusPresenter::CloseView});
  }
}

void HoldAndSpinBonusPresenter::OnSkipOccurred() {
  const auto bonus = _zarnelBonusModel.BonusData().Value();
  if (bonus) _analytics.LogBonusSkippedCompleted(bonus->TypeString);
}

void HoldAndSpinBonusPresenter::OnRequestCoinAnimation(Vector3 from) {
  const auto coins = std::make_shared<effects::CollectionAnimationPayload>();
  coins->From = from;
  coins->CollectionItemType = effects::CollectionItemType::Coins;
  // The id and the listener are in place before the animation is created. Otherwise a completion
  // raised at once would be missed, and the popup would stay open.
  _coinAnimationId = coins->AnimationId;
  _collectionAnimationModel.AnimationCompleted += {this, &HoldAndSpinBonusPresenter::OnAnimationCompleted};
  _collectionAnimationModel.CreateCollectionAnimation(coins);
  _coinWallet.SynchronizeDisplayBalance();
}

void HoldAndSpinBonusPresenter::OnAnimationCompleted(std::int64_t id, effects::CollectionItemType) {
  // The model's event also reports animations that this popup did not start.
  if (id == _coinAnimationId) Finish();
}

void HoldAndSpinBonusPresenter::Finish() {
  // After NothingWon the listener was not added, and this removal has nothing to take away.
  _collectionAnimationModel.AnimationCompleted -= {this, &HoldAndSpinBonusPresenter::OnAnimationCompleted};
  EndCollection();
  CloseView();
}

void HoldAndSpinBonusPresenter::EndCollection() {
  _zarnelBonusModel.EndCollection();
  SynchronizeBalances();
}

// Also the coins, because the popup can close before they have flown. If they are flying, their counter waits for them.
void HoldAndSpinBonusPresenter::SynchronizeBalances() {
  // The handles are dropped first, so that the wallets no longer hold these amounts back when they
  // synchronize.
  _withheld.clear();
  _coinWallet.SynchronizeDisplayBalance();
  _gemWallet.SynchronizeDisplayBalance();
}

}  // namespace qs::bonuses
