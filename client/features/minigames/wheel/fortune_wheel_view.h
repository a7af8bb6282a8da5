#pragma once

#include <cstdint>
#include <vector>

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

  // The sector is the one to stop at. -1 if the server has awarded none.
  void Unlock(const std::vector<FortuneWheelReward>& rewards, std::int64_t sector);
  Task<> PlayHideAnimation();

 private:
  void OnCreated() override;
  Animator& GetAnimator() const override { return *WheelAnimator; }
  void OnSpinCompleted() override;

  bool _isLocked = true;
};

}  // namespace qs::minigames
