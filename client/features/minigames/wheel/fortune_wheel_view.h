#pragma once

#include "client/features/minigames/wheel/turning_wheel.h"
#include "engine/ui/button.h"

namespace qs::minigames {

// The wheel in a popup of its own. The player can spin it once.
class FortuneWheelView final : public TurningWheel {
 public:
  Event<> SpinCompleted;  // the prize has been shown

  Sibling<Animator> WheelAnimator;
  Ref<Button> SpinButton{"_buttonSpin"};
  Ref<GameObject> LockOverlay{"_lockOverlayContainer"};  // shown until Unlock
  Setting<bool> HasHideAnimations{"_hasHideAnimations"};

  FortuneWheelView();

  void Unlock(const FortuneWheel& prizes);
  Task<> PlayHideAnimation();

 private:
  void OnCreated() override;
  Animator& GetAnimator() const override { return *WheelAnimator; }
  void OnSpinCompleted() override;

  bool _isLocked = true;
};

}  // namespace qs::minigames
