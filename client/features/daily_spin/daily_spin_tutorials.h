#pragma once

#include <optional>

#include "client/features/daily_spin/supreme_spin_tutorial_configuration.h"
#include "client/features/tutorials/journeys_tutorial.h"

namespace qs::daily_spin {

// Explains the wheels when the player first opens them, and keeps the odds for the info popup.
class IDailySupremeSpinTutorial : public virtual tutorials::IJourneysTutorial {
 public:
  virtual void ShowDailyTutorialIfIsFirstTime() = 0;
  virtual void ResetTutorialConfiguration() = 0;
  virtual std::optional<SupremeSpinTutorialConfiguration> TryGetSupremeSpinTutorialConfiguration() const = 0;
};

// Points the player at the respin once.
class IDailyRespinTutorial : public virtual tutorials::IJourneysTutorial {
 public:
  virtual void AdvanceRespinTooltip() = 0;
};

}  // namespace qs::daily_spin
