/*
 * Decides whether the invitation may come now and, if so, waits half a second before it runs the
 * action. TryExecuteAction starts the wait, Invite ends it and Disable cancels it, all through
 * `_waiting`. Invite does not check the conditions again.
 */
#include "client/features/collectables/prestige/collectables_prestige_on_boarding_handler.h"

#include "client/core/utils/scheduling/routine_runner.h"
#include "client/features/collectables/cards/collectables_jackpot_item_upgrade_helper.h"
#include "client/features/collectables/prestige/collectables_prestige_facade.h"
#include "client/features/collectables/view_manager_collectables_home_extensions.h"
#include "client/features/fly_ins/collection_animation_model.h"

namespace qs::collectables {
namespace {

constexpr float kOnBoardingViewDelay = 0.5f;

}  // namespace

bool CollectablesPrestigeOnBoardingHandler::TryExecuteAction() {
  if (!CanInvite()) return false;
  // A repeated call during the wait keeps the first routine, so there is one invitation and no
  // longer delay.
  if (!_waiting) {
    _waiting = _routines.AfterSeconds(kOnBoardingViewDelay, {this, &CollectablesPrestigeOnBoardingHandler::Invite});
  }
  return true;
}

bool CollectablesPrestigeOnBoardingHandler::CanInvite() const {
  if (!_prestige.CanPlayerUpgradeToPrestige()) return false;
  // A forced invitation ignores the seen flag and whatever else is on screen, but still needs a
  // possible upgrade.
  if (_prestige.ShouldForceOpenOnBoardingView) return true;
  return _prestige.PrestigeOnBoardingNotSeen() && !_letters.IsJackpotItemUpgradeAvailable() &&
         !ViewManagerCollectablesHomeExtensions::IsRewardPackRevealOpen(_viewManager) &&
         !_flights.HasActiveCollectionAnimation();
}

void CollectablesPrestigeOnBoardingHandler::Invite() {
  // Cleared before the action runs, so a later call can start a new wait.
  _waiting = nullptr;
  _invite();
}

void CollectablesPrestigeOnBoardingHandler::Disable() { _routines.StopRoutine(std::exchange(_waiting, nullptr)); }

}  // namespace qs::collectables
