#include "client/features/rewards/reveal/ui/reward_packs_reveal_presenter.h"

#include <utility>

#include "base/log/log.h"
#include "client/core/app/ui_state_model.h"
#include "client/features/collectables/collectables_analytics_model.h"
#include "client/features/collectables/collectables_extensions.h"
#include "client/features/collectables/collectables_model.h"
#include "client/features/collectables/collectables_wild_cards_rewards_model.h"
#include "client/features/collectables/domain/collectables_manager.h"
#include "client/features/collectables/open_collectables_command.h"
#include "client/features/fly_ins/collection_animation_model.h"
#include "client/features/rewards/uncollected/uncollected_rewards_collection_helper.h"
#include "client/features/zarnel/zappy_win_metadata_store.h"
#include "client/gui/views/quellstar_view_manager.h"

namespace qs::rewards {

void RewardPacksRevealPresenter::Initialize() {
  _flights.SetCanCreateAnimation(false);
  if (!_payload->ShouldHideCollectablesButton) {
    _collectables.Availability().AddListenerAndCallIt({this, &RewardPacksRevealPresenter::OnAvailabilityChanged});
    View().OpenLabClicked += {this, &RewardPacksRevealPresenter::OnOpenLabClicked};
  }
  View().CollectClicked += {this, &RewardPacksRevealPresenter::OnCollectClicked};
  const bool hasBox = _payload->HasCollectableBoxReward();
  View().Configure({
      .TotalRewards = _payload->TotalRewards,
      .RewardPacksPayload = _payload->RewardPacksPayload,
      .HasCollectableBoxReward = hasBox,
      .CollectablesUnopenedBoxesCount = hasBox ? CountUnopenedBoxes() : 0,
      .ShouldHideCollectablesButton = _payload->ShouldHideCollectablesButton,
      .MaxRewardPacksFlow = _payload->MaxRewardPacksFlow,
  });
  _uiState.UpdateState(app::UIState::RewardPackReveal, true);
  if (_payload->HasZappyReward()) _zappyWins.AddCoinZappyWinEntry();
}

int RewardPacksRevealPresenter::CountUnopenedBoxes() const {
  const auto album = collectables::CollectablesExtensions::GetCurrentAlbum(_collectables.Data());
  if (!album) {
    Log::Warn(this, "the current Album (from CollectableModel) is null");
    return 0;
  }
  return Seq(album->UnopenedBoxes()).Sum([](const auto& tier) { return tier->Count(); });
}

void RewardPacksRevealPresenter::OnAvailabilityChanged(Availability availability) {
  View().UpdateCollectablesAvailability(*availability);
}

void RewardPacksRevealPresenter::OnCollectClicked(Vector3 buttonPosition) {
  const bool wasHandedOver = std::exchange(_areRewardsHandedOver, true);  // first: the callback may close the view
  _payload->OnRewardPackRevealCompleted();
  _flights.SetCanCreateAnimation(true);
  if (!wasHandedOver) FlyRewards(buttonPosition);
  if (_payload->ShouldOpenCollectablesHomeAfterReveal) {
    LeaveForCollectablesHome();
  } else {
    CloseView();
  }
}

void RewardPacksRevealPresenter::FlyRewards(Vector3 buttonPosition) {
  if (_payload->RewardPacksPayload->RewardsOnOrientationChange) {
    _collection.SynchroniseRewardsOnOrientationChange(_payload->TotalRewards);
  } else {
    _collection.SynchroniseRewards(_payload->TotalRewards, buttonPosition, true, false);
  }
}

void RewardPacksRevealPresenter::HandOverWithoutFlights() {
  if (std::exchange(_areRewardsHandedOver, true)) return;
  _collection.SynchroniseRewards(_payload->TotalRewards, true);
  _flights.SynchronizeAllWalletsDisplayBalances();
}

// Another popup may replace this one before the player collects.
void RewardPacksRevealPresenter::OnTransitionOutStarted() {
  BasePresenter::OnTransitionOutStarted();
  HandOverWithoutFlights();
}

void RewardPacksRevealPresenter::OnOpenLabClicked() {
  HandOverWithoutFlights();
  _wildCards.ClearCollectedWildCardRewards();
  if (_collectables.Availability().Value()->IsAvailable()) {
    _analytics.LogCollectablesButtonClickedEventFromRewardPackLocation(_collectables.Data().Season().Id());
  } else {
    _analytics.LogCollectablesButtonClickedEventFromRewardPackLocationNoSeason();
  }
  LeaveForCollectablesHome();
}

// The command would not close this view if it is on the upper layer and the season has ended.
void RewardPacksRevealPresenter::LeaveForCollectablesHome() {
  if (!_collectables.Availability().Value()->IsAvailable()) return CloseView();
  _viewManager.ClearHistory(View());
  _openCollectables.Execute(true, "");
}

void RewardPacksRevealPresenter::Dispose() {
  _flights.SetCanCreateAnimation(true);
  // A soft restart closes the view without a transition, and no flight will update the counters.
  if (!_areRewardsHandedOver) _flights.SynchronizeAllWalletsDisplayBalances();
  _uiState.UpdateState(app::UIState::RewardPackReveal, false);
}

}  // namespace qs::rewards
