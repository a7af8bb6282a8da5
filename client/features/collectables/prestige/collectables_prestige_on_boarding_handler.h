/*
 * Declares a popup handler that invites the player to the Prestige set after a short delay. The
 * caller supplies the action that opens the invitation, so the handler knows only when to invite,
 * not how. At most one wait is pending at a time, and it is cancelled when the handler is disabled
 * or destroyed.
 */
#pragma once

#include <utility>

#include "base/callback.h"
#include "base/container.h"
#include "client/gui/popups/handler.h"
#include "engine/scene/routine.h"

namespace qs::effects {
class ICollectionAnimationModel;
}
namespace qs::utils {
class IRoutineRunner;
}
namespace qs::views {
class IQuellstarViewManager;
}

namespace qs::collectables {

class CollectablesJackpotItemUpgradeHelper;
class CollectablesPrestigeFacade;

// Invites the player to the Prestige set soon after the home has shown his completed Gold set.
class CollectablesPrestigeOnBoardingHandler final : public Object, public popups::IHandler {
 public:
  // The action runs later, from a routine, so what it captures has to live until then or until
  // Disable.
  explicit CollectablesPrestigeOnBoardingHandler(Action invite) : _invite(std::move(invite)) {}

  bool TryExecuteAction() override;
  void Disable() override;
  void Destroy() override { Disable(); }

 private:
  bool CanInvite() const;
  void Invite();

  CollectablesJackpotItemUpgradeHelper& _letters = Inject<CollectablesJackpotItemUpgradeHelper>();
  CollectablesPrestigeFacade& _prestige = Inject<CollectablesPrestigeFacade>();
  effects::ICollectionAnimationModel& _flights = Inject<effects::ICollectionAnimationModel>();
  utils::IRoutineRunner& _routines = Inject<utils::IRoutineRunner>();
  views::IQuellstarViewManager& _viewManager = Inject<views::IQuellstarViewManager>();
  const Action _invite;
  // Null unless the delay is running.
  RoutineHandle _waiting;
};

}  // namespace qs::collectables
