#pragma once

#include "base/container.h"
#include "client/gui/popups/handler.h"

namespace qs::app {
class IUIStateModel;
}

namespace qs::tutorials {

class FtueNextGenBonusReadyTutorialManager;
class FtueNextGenFirstAppJourneyTutorialManager;
class FtueNextGenModel;
class FtueNextGenStandaloneTutorialManager;

// Starts the tutorial of the first-time experience that is due in the lobby or in a game.
class FtueNextGenTutorialHandler final : public Object, public popups::IHandler {
 public:
  bool TryExecuteAction() override;

 private:
  app::IUIStateModel& _uiState = Inject<app::IUIStateModel>();
  FtueNextGenModel& _ftue = Inject<FtueNextGenModel>();
  FtueNextGenFirstAppJourneyTutorialManager& _firstApp = Inject<FtueNextGenFirstAppJourneyTutorialManager>();
  FtueNextGenBonusReadyTutorialManager& _bonusReady = Inject<FtueNextGenBonusReadyTutorialManager>();
  FtueNextGenStandaloneTutorialManager& _standalone = Inject<FtueNextGenStandaloneTutorialManager>();
};

}  // namespace qs::tutorials
