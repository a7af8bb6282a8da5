#pragma once

#include "base/event.h"

namespace qs::zarnel {

// Explains the frenzy's mission once the player's first frenzy runs.
class IFrenzyMissionTutorialManager {
 public:
  virtual ~IFrenzyMissionTutorialManager() = default;

  // The season's screen is open already and has to show the special missions.
  Event<> TutorialStarted;

  virtual bool CanShowFrenzyMissionTutorial() const = 0;
  virtual void StartTutorial() = 0;
};

}  // namespace qs::zarnel
