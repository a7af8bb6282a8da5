/*
 * Runs the reveal popup from setup to exit. Initialize takes over the packs, switches the reward
 * flights off and fills the view from the payload. The rewards are then handed over with flights
 * by a collect click, or without them by a lab click or the start of the transition out. These
 * paths share _areRewardsHandedOver, and the first to set it does the work. Dispose switches the
 * flights back on and clears the UI state.
 */
#include "client/features/rewards/reveal/ui/reward_packs_reveal_presenter.h"

#include <utility>

#include "base/log/log.h"
#include "client/core/app/ui_state_model.h"
#include "client/features/fly_ins/collection_animation_model.h"
#include "client/features/rewards/card_collection.h"
#include "client/features/rewards/uncollected/uncollected_rewards_collection_helper.h"
#include "client/features/wallet/stored_wallet_balance_model.h"
#include "client/features/zarnel/zappy_win_metadata_store.h"
#include "client/gui/views/quellstar_view_manager.h"

namespace qs::rewards {

void RewardPacksRevealPresenter::Initialize() {
  _payload->RewardPacksPayload->TakeOver();
  _flights.SetCanCreateAnimation(false);
  if (!_payload->ShouldHideCollectablesButton) {
    _cards.AvailabilityChanged += {this, &RewardPacksRevealPresenter::UpdateCollectablesAvailability};
    UpdateCollectablesAvailability();
    View().OpenLabClicked += {this, &RewardPacksRevealPresenter::OnOpenLabClicked};
  }
  View().CollectClicked += {this, &RewardPacksRevealPresenter::OnCollectClicked};
  // Without a box the unopened ones are not counted, and the view gets 0, which keeps its lab
  // button hidden.
  const bool hasBox = _payload->HasCollectableBoxReward();
  View().Configure({
      .TotalRewards = _payload->TotalRewards,
      .RewardPacksPayload = _payload->RewardPacksPayload,
      .HasCollectableBoxReward = hasBox,
      .CollectablesUnopenedBoxesCount = hasBox ? _cards.CountUnopenedBoxes() : 0,
      .ShouldHideCollectablesButton = _payload->ShouldHideCollectablesButton,
      .MaxRewardPacksFlow = _payload->MaxRewardPacksFlow,
  });
  _uiState.UpdateState(app::UIState::RewardPackReveal, true);
  if (_payload->HasZappyReward()) _zappyWins.AddCoinZappyWinEntry();
}

void RewardPacksRevealPresenter::UpdateCollectablesAvailability() {
  View().UpdateCollectablesAvailability(_cards.IsAvailable());
}

void RewardPacksRevealPresenter::OnCollectClicked(Vector3 buttonPosition) {
  // If the callback starts the transition out, HandOverWithoutFlights finds the flag set and
  // leaves the rewards to FlyRewards below. A second click skips FlyRewards but still closes or
  // leaves.
  const bool wasHandedOver = std::exchange(_areRewardsHandedOver, true);  // first: the callback may close the view
  _payload->OnRewardPackRevealCompleted();
  // Initialize switched the flights off, so they must be on again before FlyRewards starts.
  _flights.SetCanCreateAnimation(true);
  if (!wasHandedOver) FlyRewards(buttonPosition);
  if (_payload->ShouldOpenCollectablesHomeAfterReveal) {
    LeaveForCollectablesHome();
  } else {
    CloseView();
  }
}

void RewardPacksRevealPresenter::FlyRewards(Vector3 buttonPosition) {
  _payload->RewardPacksPayload->Withheld.clear();
  if (_payload->RewardPacksPayload->RewardsOnOrientationChange) {
    _collection.SynchroniseRewardsOnOrientationChange(_payload->TotalRewards);
  } else {
    _collection.SynchroniseRewards(_payload->TotalRewards, buttonPosition, true, false);
  }
}

void RewardPacksRevealPresenter::HandOverWithoutFlights() {
  // The exchange tests and sets the flag in one step: a lab click followed by the transition out
  // hands over once.
  if (std::exchange(_areRewardsHandedOver, true)) return;
  _payload->RewardPacksPayload->Withheld.clear();
  _collection.SynchroniseRewards(_payload->TotalRewards, true);
  _flights.SynchronizeAllWalletsDisplayBalances();
}

// Another popup may replace this one before the player collects.
void RewardPacksRevealPresenter::OnTransitionOutStarted() { HandOverWithoutFlights(); }

void RewardPacksRevealPresenter::OnOpenLabClicked() {
  HandOverWithoutFlights();
  _cards.OnHomeButtonClickedInReveal();
  LeaveForCollectablesHome();
}

// The command would not close this view if it is on the upper layer and the season has ended.
void RewardPacksRevealPresenter::LeaveForCollectablesHome() {
  // Tested first, so that without a home to open the history and the stored balances stay as they
  // are.
  if (!_cards.IsAvailable()) return CloseView();
  _viewManager.ClearHistory(View());
  _storedBalances.ResetStoredBalanceValues(wallet::StoredWalletBalanceViewType::UncollectedRewards);
  _cards.OpenHome();
}

void RewardPacksRevealPresenter::Dispose() {
  // A lab click or a replaced popup leaves the flights off until here; after a collect click this
  // repeats the value.
  _flights.SetCanCreateAnimation(true);
  _uiState.UpdateState(app::UIState::RewardPackReveal, false);
}

}  // namespace qs::rewards
