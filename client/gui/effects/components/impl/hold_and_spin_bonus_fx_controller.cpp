/*
 * Sets one flag on both side animators. Nothing here clears it, and a repeated call just sets it
 * to true again.
 */
#include "client/gui/effects/components/hold_and_spin_bonus_fx_controller.h"

template class qs::KnownComponent<qs::effects::HoldAndSpinBonusFXController>;

namespace qs::effects {

void HoldAndSpinBonusFXController::SetSideZarnelsPurple() {
  constexpr AnimatorHash kFeatureUnlocked = "FeatureUnlocked";
  SideZarnelsLeft->SetBool(kFeatureUnlocked, true);
  SideZarnelsRight->SetBool(kFeatureUnlocked, true);
}

}  // namespace qs::effects
