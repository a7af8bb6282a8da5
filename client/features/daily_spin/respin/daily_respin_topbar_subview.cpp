/*
 * Shows or hides the respin counter as a whole, and leaves its number untouched while it is
 * hidden.
 */
#include "client/features/daily_spin/respin/daily_respin_topbar_subview.h"

#include "engine/scene/game_object.h"

namespace qs::daily_spin {

void DailyRespinTopbarSubview::Configure(int respinsLeft, bool isVisible) {
  for (const auto& each : RespinElements) each->SetActive(isVisible);
  if (isVisible) RespinsLeft->SetText(std::to_string(respinsLeft));
}

}  // namespace qs::daily_spin
