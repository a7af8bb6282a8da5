/*
 * Describes one tutorial to the base class that runs it: the name of its journey, the single event
 * it answers to and the way to open its view. The model is injected just for its feature flag,
 * which Startup asks.
 */
#pragma once

#include <string>
#include <vector>

#include "client/features/tutorials/journeys_tutorial_manager_base.h"

namespace qs::zarnel {

class ISpinToWinNextGenModel;

// Explains the tooltip of spin-to-win in the player's first game.
class SpinToWinNextGenTutorialManager final : public tutorials::JourneysTutorialManagerBase {
 public:
  using Interfaces =
      TypeList<SpinToWinNextGenTutorialManager, tutorials::IJourneysTutorialManagerBase, tutorials::IStartupTutorial>;

  void Startup() override;
  // Returns a reference, which is why the name lives in a member and is not built here.
  const std::string& TutorialJourneyName() const override { return _name; }

 private:
  std::vector<tutorials::TutorialEvent> TutorialEvents() const override {
    return {tutorials::TutorialEvent::SpinToWinNextGen};
  }
  void OpenExpectedTutorial() override;

  ISpinToWinNextGenModel& _spinToWin = Inject<ISpinToWinNextGenModel>();
  const std::string _name = "s2w_nextgen_journey";
};

}  // namespace qs::zarnel
