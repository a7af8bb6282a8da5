/*
 * Offers the step for a player without coins while its journey is due. Opening it also advances
 * the journey and marks it as completed, so CanShowOutOfCoinsTutorialStep refuses right
 * afterwards.
 */
#pragma once

#include <vector>

#include "client/features/tutorials/first_time/impl/ftue_next_gen_base_tutorial_manager.h"
#include "client/features/tutorials/ftue_next_gen_out_of_coins_tutorial_manager.h"

namespace qs::tutorials {

// Tells a new player once where to find coins.
class FtueNextGenOutOfCoinsTutorialManager final : public FtueNextGenBaseTutorialManager,
                                                   public IFtueNextGenOutOfCoinsTutorialManager {
 public:
  using Interfaces = TypeList<IFtueNextGenOutOfCoinsTutorialManager, IJourneysTutorialManagerBase, IStartupTutorial>;

  FtueNextGenOutOfCoinsTutorialManager() : FtueNextGenBaseTutorialManager(FtueNextGenTutorialType::OutOfCoins) {}

  // False without the templates: the player then gets the usual popup.
  bool CanShowOutOfCoinsTutorialStep() const override {
    return IsDue() && IsBundleAvailable() && !Ftue.IsStepCompleted(Tutorial, "low_on_coins_tooltip");
  }
  // The caller isn't told whether the step opened, so CanShowOutOfCoinsTutorialStep has to be
  // asked first.
  void ShowOutOfCoinsTutorialStep() override { TryStartTutorial({TutorialEvent::OutOfCoins}); }

 private:
  std::vector<TutorialEvent> TutorialEvents() const override { return {TutorialEvent::OutOfCoins}; }
  void OpenExpectedTutorial() override {
    ShowCurrentEvent();
    Ftue.AdvanceJourney(Tutorial);
    // The backend's answer to the advance may still be on its way, and until then this mark alone
    // ends the tutorial.
    Ftue.SetCompleted(Tutorial);
  }
};

}  // namespace qs::tutorials
