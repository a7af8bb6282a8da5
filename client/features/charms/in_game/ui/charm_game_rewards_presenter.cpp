/*
 * Queues incoming rewards by whether they wait for the end of the spin, and passes them to the
 * view when they are due. Both sources of rewards and both triggers, the end of a spin and the
 * closing of the popup, lead to ShowDue, which shows nothing while the popup is open. What is
 * still queued at Dispose is reported as unseen.
 */
#include "client/features/charms/in_game/ui/charm_game_rewards_presenter.h"

#include <algorithm>
#include <iterator>
#include <utility>

#include "client/core/app/ui_state_model.h"
#include "client/features/charms/in_game/impl/charm_charging_complete_view_model.h"
#include "client/features/charms/models/charms_model.h"
#include "client/features/charms/trade/charm_boost_rewards_service.h"
#include "client/features/charms/trade/charms_boost_rewards_multiplier_model.h"
#include "client/features/slots/unified_player.h"

namespace qs::charms {

void CharmGameRewardsPresenter::Initialize() {
  _rewards.CharmBoostRewardsReceived += {this, &CharmGameRewardsPresenter::OnBoostRewardsReceived};
  _multipliers.BoostRewardsReceived += {this, &CharmGameRewardsPresenter::OnBoostRewardsReceived};
  _player.SpinEnded += {this, &CharmGameRewardsPresenter::OnSpinEnded};
  _popup.OnCharmChargingCompleteViewClosed += {this, &CharmGameRewardsPresenter::OnChargeCompletePopupClosed};
}

void CharmGameRewardsPresenter::Dispose() {
  _withheld.clear();
  // ShowRewards empties a queue before showing it, so only rewards that the player hasn't been
  // shown are counted here.
  for (const auto* each : {&_instantRewards, &_rewardsAfterSpin}) _rewards.CountUnseenRewards(*each);
}

// A charm without uses may have left the socket already. Its rewards then look as those of no type.
void CharmGameRewardsPresenter::OnBoostRewardsReceived(const CharmBoostRewardList& rewards) {
  const auto charm = _charms.ActiveCharm();
  for (CharmBoostReward each : rewards) {
    if (charm) each.CharmType = charm->Type();
    (each.ShouldShowAfterSpin ? _rewardsAfterSpin : _instantRewards).push_back(std::move(each));
  }
  // The backend may tell of them when the round is already over.
  ShowDue(!_uiState.GetActiveStatus(app::UIState::Spinning));
  // With the popup open, ShowDue has left the new rewards in their queues. The handles kept here
  // hold them back until ShowRewards or Dispose clears the list.
  if (_popup.IsViewOpen()) std::ranges::move(_rewards.Withhold(rewards), std::back_inserter(_withheld));
}

// Passes true whatever the round is doing, so both queues empty at once.
void CharmGameRewardsPresenter::OnChargeCompletePopupClosed() { ShowDue(true); }

void CharmGameRewardsPresenter::ShowDue(bool isRoundOver) {
  if (_popup.IsViewOpen()) return;
  ShowRewards(_instantRewards);
  if (isRoundOver) ShowRewards(_rewardsAfterSpin);
}

void CharmGameRewardsPresenter::ShowRewards(CharmBoostRewardList& rewards) {
  if (rewards.empty()) return;
  // Moves the list out first, so the queue is already empty during the calls below and nothing is
  // shown twice.
  const auto shown = std::exchange(rewards, {});
  _withheld.clear();
  _rewards.SynchroniseRewards(shown);
  View().ShowRewards(shown);
}

}  // namespace qs::charms
