#include "client/features/collectables/prestige/collectables_prestige_on_boarding_handler.h"

#include "client/core/utils/scheduling/routine_runner.h"
#include "client/features/collectables/cards/collectables_jackpot_item_upgrade_helper.h"
#include "client/features/collectables/prestige/collectables_prestige_facade.h"
#include "client/features/collectables/prestige/open_collectables_prestige_on_boarding_command.h"
#include "client/features/collectables/view_manager_collectables_home_extensions.h"
#include "client/features/fly_ins/collection_animation_model.h"

namespace qs::collectables {
namespace {

constexpr float kOnBoardingViewDelay = 0.5f;

}  // namespace

bool CollectablesPrestigeOnBoardingHandler::TryExecuteAction() {
  if (!_prestige.ShouldForceOpenOnBoardingView && !CanInvite()) return false;
  if (_waiting) return true;
  _before();
  _waiting = _routines.StartRoutine(InviteSoon());
  return true;
}

bool CollectablesPrestigeOnBoardingHandler::CanInvite() const {
  return _prestige.CanPlayerBeOnBoardedToPrestige() && !_letters.IsJackpotItemUpgradeAvailable() &&
         !ViewManagerCollectablesHomeExtensions::IsRewardPackRevealOpen(_viewManager) &&
         !_flights.HasActiveCollectionAnimation();
}

Routine CollectablesPrestigeOnBoardingHandler::InviteSoon() {
  co_yield Wait::UntilTrue([this] { return _isHomeInitialised.Value(); });
  co_yield Wait::ForSeconds(kOnBoardingViewDelay);
  _waiting = nullptr;
  _response = _invite.Execute();
  _response->Then({this, [this](bool) { _after(); }});
}

// The home is disabled while something covers it. It calls the first action again when it is back.
void CollectablesPrestigeOnBoardingHandler::Disable() {
  if (!_waiting) return;
  _routines.StopRoutine(std::exchange(_waiting, nullptr));
  _after();
}

void CollectablesPrestigeOnBoardingHandler::Destroy() {
  if (_waiting) _routines.StopRoutine(std::exchange(_waiting, nullptr));
  if (_response) _response->RemoveAllListeners();
}

}  // namespace qs::collectables
