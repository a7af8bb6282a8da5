/*
 * Ties the lobby's button for free coins to the models behind it. On start it chooses a strategy,
 * which configures the view and decides which balance and reward changes need a new request. A
 * claim runs through Collect, while a risen balance may run RequestAgain; both block the button
 * until the backend answers.
 */
#include "client/features/offers/engagement/ui/bonus_ready_area_presenter.h"

#include "client/core/app/alarm_scheduler.h"
#include "client/core/app/restart_manager.h"
#include "client/core/errors/error_reporter.h"
#include "client/features/offers/out_of_coins_model.h"
#include "client/features/rewards/uncollected/currency_collection_helper.h"
#include "client/features/rewards/uncollected/uncollected_rewards_model.h"
#include "client/features/wallet/wallet_model.h"

namespace qs::offers {
namespace {

constexpr errors::CataloguedError kNoMoreFreeCoins{"OOC_ERROR_FREE_COINS_AWARD_FAILED"};

}  // namespace

void BonusReadyAreaPresenter::Initialize() {
  // Must come before the strategy's first update, which can make the view schedule its turns.
  View().SetAlarmScheduler(_alarms);
  View().FreeCoinsClaimed += {this, &BonusReadyAreaPresenter::OnFreeCoinsClaimed};
  _strategy = ChooseStrategy();
  // Without a strategy the button stays hidden, and the handlers below, which use the strategy
  // unchecked, are never subscribed.
  if (!_strategy) return;
  _coins.ServerBalance().OnChange += {this, &BonusReadyAreaPresenter::OnBalanceChanged};
  _rewards.Updated += {this, &BonusReadyAreaPresenter::OnRewardsUpdated};
  _strategy->Update();
  if (_engagement.IsFeatureEnabled()) _rewards.GetUncollectedRewards();
}

// The engagement flow wins if both features are on. The other strategy gets the present balance,
// against which it compares the first change.
std::shared_ptr<ClaimButtonStrategy> BonusReadyAreaPresenter::ChooseStrategy() {
  if (_engagement.IsFeatureEnabled()) return Make<ClaimForEngagementExtension>(View(), _bonuses, _engagement);
  if (!_outOfCoins.IsFeatureEnabled() || !_outOfCoins.IsOutOfCoinsV3Enabled()) return nullptr;
  return Make<ClaimForOutOfCoinsV3>(View(), _bonuses, _outOfCoins, _games, _coins.ServerBalance().Value());
}

Task<> BonusReadyAreaPresenter::Collect(Vector3 position) {
  const CancellationToken closed = Token();
  View().SetFreeCoinsButtonInteractable(false);
  // Set before the wait, so that changes caused by the collection itself do not redraw the button
  // halfway.
  _strategy->SetIsCollecting(true);
  try {
    co_await _outOfCoins.CollectFreeCoinsBonus(closed);
  } catch (...) {
    if (closed.IsCancelled()) co_return;
    _errors.Report(errors::Error::InvalidBonus().CloneWithException(std::current_exception()),
                   _restarts.RestartAction());
    // The button stays blocked; the reported error carries the restart.
    co_return;
  }
  if (closed.IsCancelled()) co_return;
  _collection.SynchroniseCurrency(wallet::CurrencyType::Coins, position);
  _strategy->SetIsCollecting(false);
  // Catches up on changes that were ignored during the collection.
  _strategy->Update();
  View().SetFreeCoinsButtonInteractable(true);
}

void BonusReadyAreaPresenter::OnBalanceChanged(std::int64_t balance) {
  if (_strategy->IsRequestDue(balance)) Spawn(RequestAgain());
}

Task<> BonusReadyAreaPresenter::RequestAgain() {
  const CancellationToken closed = Token();
  View().SetFreeCoinsButtonInteractable(false);
  try {
    // This request takes no token, so it may end after the closing; the checks that follow keep it
    // off the view.
    co_await _outOfCoins.RequestFreeCoins();
  } catch (...) {
    if (closed.IsCancelled()) co_return;
    _errors.Report(kNoMoreFreeCoins().CloneWithException(std::current_exception()), _restarts.RestartAction());
    co_return;
  }
  if (!closed.IsCancelled()) View().SetFreeCoinsButtonInteractable(true);
}

void BonusReadyAreaPresenter::OnRewardsUpdated() {
  if (_strategy->IsRefreshDue()) _outOfCoins.RefreshOutOfCoinsBonus();
}

}  // namespace qs::offers
