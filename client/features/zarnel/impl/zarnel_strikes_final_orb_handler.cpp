/*
 * Handles the end of the strikes in one of two ways, depending on whether asynchronous rewards are
 * enabled: a notice that they are in progress, or a popup offering the strike rewards.
 */
#include "client/features/zarnel/impl/zarnel_strikes_final_orb_handler.h"

#include "client/features/zarnel/zarnel_strikes_model.h"
#include "client/gui/views/quellstar_view_manager.h"
#include "client/gui/views/view_definitions.h"

namespace qs::zarnel {

bool ZarnelStrikesFinalOrbHandler::TryExecuteAction() {
  if (!IsEnabled()) return false;
  // Returns even if there is nothing to tell, so the two ways never mix.
  if (_asyncRewards.IsFeatureEnabled()) return TryTellOfAsyncRewards();
  return HasRewardsToSort() && TryOffer(views::ViewDefinitions::ZarnelStrikesFinalOrbPopup,
                                        From(rewards::RewardSourceType::ZarnelStrikeReward));
}

Event<>& ZarnelStrikesFinalOrbHandler::MissionNews() { return _strikes.ZarnelStrikesUpdated; }

bool ZarnelStrikesFinalOrbHandler::TryTellOfAsyncRewards() {
  if (!_strikes.AsyncRewardsInProgress()) return false;
  _strikes.AsyncPopupShown();
  _viewManager.OpenView(views::ViewDefinitions::ZarnelStrikesAsyncRewardsPopup);
  return true;
}

}  // namespace qs::zarnel
