/*
 * Declares a handler that remembers a change of experience until TryExecuteAction may act on it.
 * The constructor subscribes to the player's experience, and the private methods are the steps
 * that follow: unlock, block the input if the game's provider requires it, and show the tutorial.
 */
#pragma once

#include <memory>

#include "api/shared/forward.h"
#include "base/container.h"
#include "client/features/slots/base_handler.h"

namespace qs::account {
class IUserModel;
}
namespace qs::app {
class IUIStateModel;
}
namespace qs::tutorials {
class ITutorialModel;
}
namespace qs::utils {
class IRoutineRunner;
}
namespace qs::views {
class IQuellstarViewManager;
}

namespace qs::slots {

class IBetRestrictionsService;
class ICurrentGameSession;

// Unlocks the bets of a new level once auto spin is off, and shows a tutorial the first time.
class BetChangeOnLevelUpHandler final : public BaseHandler {
 public:
  BetChangeOnLevelUpHandler();

  bool TryExecuteAction() override;

 private:
  void OnExperience(std::shared_ptr<api::shared::IPlayerExperience>);
  bool TryUnlockBets();
  void BlockInputBriefly();
  bool TryShowTutorial();

  account::IUserModel& _user = Inject<account::IUserModel>();
  IBetRestrictionsService& _bets = Inject<IBetRestrictionsService>();
  tutorials::ITutorialModel& _tutorials = Inject<tutorials::ITutorialModel>();
  views::IQuellstarViewManager& _viewManager = Inject<views::IQuellstarViewManager>();
  utils::IRoutineRunner& _routineRunner = Inject<utils::IRoutineRunner>();
  ICurrentGameSession& _session = Inject<ICurrentGameSession>();
  app::IUIStateModel& _uiState = Inject<app::IUIStateModel>();
  // Set by each change of experience, whether or not the level rose. It is cleared before the
  // unlock is attempted, so a change that unlocks nothing is not examined again on the next call.
  bool _isLevelUpdatePending = false;
};

}  // namespace qs::slots
