/*
 * Marks the respin tooltip as shown and claims its journey in the background.
 */
#include "client/features/daily_spin/impl/daily_respin_tutorial.h"

#include "base/log/log.h"

namespace qs::daily_spin {

void DailyRespinTutorial::Reset() {
  JourneysTutorial::Reset();
  _isShown = false;
}

void DailyRespinTutorial::AdvanceRespinTooltip() {
  // Set before the claim starts, so the tooltip stays hidden while it runs.
  _isShown = true;
  Spawn(ClaimTooltip());
}

Task<> DailyRespinTutorial::ClaimTooltip() {
  try {
    co_await Claim();
  } catch (...) {
    Log::Warn(this, "Failed to claim diamonds respin tutorial.");
  }
}

}  // namespace qs::daily_spin
