#pragma once

#include "client/features/minigames/wheel/turning_wheel.h"
#include "engine/ui/button.h"

namespace qs::minigames {

// The wheel as a milestone of a stage.
class MilestoneWheelView final : public TurningWheel {
 public:
  Event<> SpinCompleted;  // the prize has been shown
  Event<> Closed;         // by its close button, which works while the wheel is locked

  Ref<Animator> WheelAnimator{"_animator"};
  Ref<Button> SpinButton{"_spinButton"};
  Ref<Button> CloseButton{"_closeButton"};
  Setting<float> HideAnimationDuration{"_hideAnimationDuration", 0.42f};

  MilestoneWheelView();

  // A locked wheel can only be closed, an unlocked one only be spun.
  void Show(const FortuneWheel& prizes, bool isLocked);

 private:
  void OnCreated() override;
  void Close();
  Animator& GetAnimator() const override { return *WheelAnimator; }
  void OnSpinCompleted() override { SpinCompleted(); }
};

}  // namespace qs::minigames
