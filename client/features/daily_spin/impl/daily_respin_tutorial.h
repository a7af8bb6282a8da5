#pragma once

#include "client/features/daily_spin/daily_spin_tutorials.h"

namespace qs::daily_spin {

// Has no popup: the lobby shows a tooltip.
class DailyRespinTutorial final : public tutorials::JourneysTutorial, public IDailyRespinTutorial {
 public:
  using Interfaces = TypeList<IDailyRespinTutorial>;

  DailyRespinTutorial() : JourneysTutorial("diamonds_respin") {}

  bool ShowTutorialStep() override { return false; }
  void AdvanceRespinTooltip() override;

 private:
  Task<> ClaimTooltip();
};

}  // namespace qs::daily_spin
