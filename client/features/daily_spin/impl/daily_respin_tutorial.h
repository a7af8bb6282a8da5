#pragma once

#include "client/features/daily_spin/daily_spin_tutorials.h"

namespace qs::daily_spin {

// Has no popup: the lobby shows a tooltip, and not again before the next start, even if the backend fails to end its
// journey.
class DailyRespinTutorial final : public tutorials::JourneysTutorial, public IDailyRespinTutorial {
 public:
  using Interfaces = TypeList<IDailyRespinTutorial>;

  DailyRespinTutorial() : JourneysTutorial("diamonds_respin") {}

  void Reset() override;

  bool HasNoActiveJourney() const override { return _isShown || JourneysTutorial::HasNoActiveJourney(); }
  bool ShowTutorialStep() override { return false; }
  void AdvanceRespinTooltip() override;

 private:
  Task<> ClaimTooltip();

  bool _isShown = false;
};

}  // namespace qs::daily_spin
