/*
 * Collects the rewards of a tower run and closes the popup once they have been counted. The base
 * presenter sets the order: block input, let the subclass call the backend, start the flights,
 * wait for the animation model, then synchronise the wallets and run the payload's callback.
 * Subclasses differ in how they collect and in whether plain rewards still have to be flown.
 * _isPlayingCollectAnimation links the steps: while it is set, the claim still has to be finished,
 * by the end of the animations or by Dispose, whichever comes first.
 */
#include "client/features/jackpot_tower/popups/ui/jackpot_tower_claim_rewards_popups.h"

#include <algorithm>
#include <utility>

#include "api/reward_tower/records.h"
#include "api/shared/records.h"
#include "base/promise_bridge.h"
#include "client/core/app/restart_manager.h"
#include "client/core/errors/error_reporter.h"
#include "client/features/fly_ins/collection_animation_model.h"
#include "client/features/jackpot_tower/impl/jackpot_tower_errors.h"
#include "client/features/jackpot_tower/impl/jackpot_tower_floor_extensions.h"
#include "client/features/jackpot_tower/impl/jackpot_tower_model.h"
#include "client/features/rewards/reward_extensions.h"
#include "client/features/rewards/reward_type_extensions.h"
#include "client/features/rewards/uncollected/button_position.h"
#include "client/features/rewards/uncollected/refresh_uncollected_rewards_and_orb_balance_command.h"
#include "client/features/rewards/uncollected/uncollected_rewards_collection_helper.h"
#include "client/features/rewards/uncollected/uncollected_rewards_utilities.h"
#include "client/features/wallet/wallets_model.h"

namespace qs::jackpot_tower {

using rewards::UncollectedRewardsUtilities;

void JackpotTowerClaimRewardsWithExitView::Initialize() {
  JackpotTowerClaimRewardsView::Initialize();
  // The button is optional in the template; without it CloseClicked is not raised from here.
  if (CloseButton) CloseButton->Clicked += {this, [this] { CloseClicked(); }};
}

void JackpotTowerClaimRewardsWithExitView::SetFloorViewTexts(const std::string& jackpotFloorName,
                                                             int nextJackpotFloorNumber) {
  // The second argument is a distance, not a floor's number: the presenter passes the floors left
  // to climb.
  SubHeading->Translate({}, {jackpotFloorName, nextJackpotFloorNumber});
}

void JackpotTowerClaimRewardsBasePresenter::SetPayload(JackpotTowerClaimRewardsPayload payload) {
  _payload = std::move(payload);
  SetRewards(rewards::RewardSeq(_payload.Rewards));
}

void JackpotTowerClaimRewardsBasePresenter::Initialize() {
  UncollectedRewardsPresenter::Initialize();
  _animations.AllAnimationsCompleted += {this, &JackpotTowerClaimRewardsBasePresenter::OnAllAnimationsCompleted};
  ConfigureView();
  IgnoreBackButton = true;
}

// Something else may replace the popup while the rewards fly.
void JackpotTowerClaimRewardsBasePresenter::Dispose() {
  // The exchange clears the flag as it reads it, so the callback cannot run a second time when
  // CloseAfterClaim has already finished the claim.
  if (std::exchange(_isPlayingCollectAnimation, false)) FinishClaim();
}

// The blocker also covers the exit: the run must not end below a player who wants to go on. If the popup has closed all
// the same, the rewards are counted without flying.
Task<> JackpotTowerClaimRewardsBasePresenter::Collect(Vector3 buttonPosition, CancellationToken token) {
  View().SetProgressSpinnerStatus(true);
  View().SetInputBlockerActive(true);
  std::exception_ptr failure;
  try {
    co_await CollectRewardsCall(buttonPosition);
  } catch (...) {
    // Kept for later, because what to do with a failure depends on whether the popup has closed
    // meanwhile.
    failure = std::current_exception();
  }
  const bool isClosed = token.IsCancelled();
  if (!failure) {
    ShowRewardsAnimations(isClosed ? rewards::ButtonPositionUnavailable : buttonPosition);
    // Asked after the flights have started. If none is active, no completion event would come to
    // close the popup, so it closes right away.
    _isPlayingCollectAnimation = !isClosed && _animations.HasActiveCollectionAnimation();
    if (!_isPlayingCollectAnimation) CloseAfterClaim();
    co_return;
  }
  // With the popup gone, a failure is dropped without a report.
  if (isClosed) co_return;
  View().SetInputBlockerActive(false);
  // A tower the backend no longer finds means that the event is over, so the tower expires instead
  // of an error being shown.
  if (JackpotTowerServerExceptions::IsTowerNotFoundException(failure)) co_return _tower.Expire();
  _errors.Report(JackpotTowerErrors::RewardTowerCollectError().CloneWithException(failure), _restarts.RestartAction());
}

void JackpotTowerClaimRewardsBasePresenter::ShowRewardsAnimations(Vector3 buttonPosition) {
  // Packs are passed on one by one as orbs, the other rewards together in one flight.
  const auto [others, packs] = UncollectedRewardsUtilities::SplitRewardPacks(rewards::RewardSeq(_payload.Rewards));
  FlyPlainRewards(others, buttonPosition);
  for (const auto& each : packs) {
    _collection.SynchroniseSingleOrb({each, rewards::RewardSourceType::JackpotTower, buttonPosition});
  }
}

void JackpotTowerClaimRewardsBasePresenter::OnAllAnimationsCompleted() {
  // Flights that end while this popup waits for none are ignored.
  if (std::exchange(_isPlayingCollectAnimation, false)) CloseAfterClaim();
}

void JackpotTowerClaimRewardsBasePresenter::CloseAfterClaim() {
  FinishClaim();
  CloseView();
}

void JackpotTowerClaimRewardsBasePresenter::FinishClaim() {
  SynchroniseWallets();
  if (_payload.OnClaimCallback) _payload.OnClaimCallback();
}

void JackpotTowerClaimRewardsBasePresenter::SynchroniseWallets() {
  using rewards::RewardTypeExtensions;
  // Each currency is listed once. Two coin rewards and one of diamonds give Diamonds, then Coins:
  // the second coin reward and the diamonds are found in the list and skipped.
  std::vector<wallet::CurrencyType> currencies;
  if (rewards::RewardExtensions::HasDiamondRewards(rewards::RewardSeq(_payload.Rewards))) {
    currencies.push_back(wallet::CurrencyType::Diamonds);
  }
  for (const auto& each : _payload.Rewards) {
    const auto type = rewards::TypeOf(each);
    if (!RewardTypeExtensions::IsCurrencyType(type)) continue;
    const auto currency = RewardTypeExtensions::GetRewardCurrencyType(type);
    if (std::ranges::find(currencies, currency) == currencies.end()) currencies.push_back(currency);
  }
  _wallets.SynchroniseDisplayBalance(currencies);
}

// The orbs are counted again later if that fails here.
Task<> JackpotTowerClaimRewardsPresenter::CollectRewardsCall(Vector3) {
  // A failure here reaches Collect and is reported. Past this line the rewards are collected, so a
  // failed orb refresh must not make the claim look failed; only a cancellation is passed on.
  co_await _tower.CollectRewards();
  if (!HasRewardPackReward()) co_return;
  try {
    co_await ToTask(_refresh.Execute());
  } catch (const OperationCancelledException&) {
    throw;
  } catch (...) {
  }
}

void JackpotTowerClaimRewardsPresenter::FlyPlainRewards(const rewards::RewardSeq& rewards, Vector3 buttonPosition) {
  _collection.SynchroniseRewards(rewards, buttonPosition, true, true);
}

void JackpotTowerClaimRewardsWithExitPresenter::Initialize() {
  JackpotTowerClaimRewardsPresenter::Initialize();
  View().CloseClicked += {this, &JackpotTowerClaimRewardsWithExitPresenter::CloseView};
  const int current = _tower.CurrentFloorIndex();
  const auto jackpot = JackpotTowerFloorExtensions::NextJackpotFloor(_tower.GetFloors(), current);
  // A jackpot on floor 10 with a current index of 7 gives 3. With no jackpot ahead the text stays
  // as it is.
  if (jackpot) View().SetFloorViewTexts(jackpot->Name, jackpot->Number - current);
}

Task<> JackpotTowerExpiredRewardsPresenter::CollectRewardsCall(Vector3 buttonPosition) {
  // Takes the button position because this call flies the rewards as well as collecting them.
  co_await _collection.RefreshAndCollectRewards(rewards::RewardSourceType::JackpotTower, buttonPosition, {}, {}, true);
}

}  // namespace qs::jackpot_tower
