#pragma once

#include "engine/motion/animator.h"
#include "engine/scene/operation.h"

namespace qs::effects {

// Switches the side bolts of the hold-and-spin widget to their unlocked look.
class HoldAndSpinBonusFXController final : public Component {
 public:
  Ref<Animator> SideZarnelsLeft{"SideZarnelsLeft"};
  Ref<Animator> SideZarnelsRight{"SideZarnelsRight"};

  void SetSideZarnelsPurple();

 private:
  Operation _setPurple{"SetSideZarnelsPurple", &HoldAndSpinBonusFXController::SetSideZarnelsPurple};
};

}  // namespace qs::effects
