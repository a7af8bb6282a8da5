/*
 * Declares the entry point that starts the first-time tutorial due at the player's location. It
 * keeps no progress of its own: each call decides anew from the UI state, the model and the three
 * managers.
 */
#pragma once

#include "base/container.h"
#include "client/features/tutorials/ftue_next_gen_tutorials.h"

namespace qs::app {
class IUIStateModel;
}

namespace qs::tutorials {

// Declarations are enough here, because the members are references.
class FtueNextGenBonusReadyTutorialManager;
class FtueNextGenFirstAppJourneyTutorialManager;
class FtueNextGenModel;
class FtueNextGenStandaloneTutorialManager;

class FtueNextGenTutorials final : public Object, public IFtueNextGenTutorials {
 public:
  bool TryStartDueTutorial() override;

 private:
  app::IUIStateModel& _uiState = Inject<app::IUIStateModel>();
  FtueNextGenModel& _ftue = Inject<FtueNextGenModel>();
  FtueNextGenFirstAppJourneyTutorialManager& _firstApp = Inject<FtueNextGenFirstAppJourneyTutorialManager>();
  FtueNextGenBonusReadyTutorialManager& _bonusReady = Inject<FtueNextGenBonusReadyTutorialManager>();
  FtueNextGenStandaloneTutorialManager& _standalone = Inject<FtueNextGenStandaloneTutorialManager>();
};

}  // namespace qs::tutorials
