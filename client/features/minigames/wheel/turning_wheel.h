#pragma once

#include <cstdint>

#include "base/task.h"
#include "client/features/minigames/wheel/fortune_wheel.h"
#include "engine/motion/animator.h"
#include "engine/motion/tween.h"
#include "engine/scene/fields.h"

namespace qs::minigames {

// A disc with prizes that turns once and stops where the event server has already decided. In the template, sector 0 is
// at the pointer and the others follow clockwise.
class TurningWheel : public Component {
 public:
  Ref<GameObject> RewardsContainer{"_rewardsContainer"};     // child i is the text of sector i
  Ref<RectTransform> WheelContainer{"_wheelContainer"};      // the disc
  Ref<RectTransform> ScaleFXContainer{"_scaleFXContainer"};  // grows before the spin, if IsFocusScale is set
  Setting<int> SectorsQty{"_sectorsQty", 1};

  Setting<float> SpinQty{"_spinQty", 3};  // full turns before the way to the sector
  Setting<float> SpinDuration{"_spinDuration", 4};
  Setting<bool> IsAutoRevive{"_isAutoRevive"};  // go back to the start when the prize has been shown
  Setting<float> ReviveDelay{"_reviveDelay", 1};
  Setting<float> ReviveDuration{"_reviveDuration", 1};
  Setting<bool> IsFocusScale{"_isFocusScale"};
  Setting<float> FocusScale{"_focusScale", 1.05f};
  Setting<float> FocusScaleUpDuration{"_focusScaleUpDuration", 0.75f};
  Setting<float> FocusScaleAftermathDelay{"_focusScaleAftermathDelay", 0.25f};
  Setting<float> FocusScaleDownDuration{"_focusScaleDownDuration", 0.5f};

 protected:
  struct SpinAnimation {
    AnimatorHash SpinTrigger;
    AnimatorHash RewardTrigger;
    AnimatorHash RewardState;  // has shown the prize when its clip ends
    bool Overshoots = true;    // while it grows and shrinks
  };
  explicit TurningWheel(SpinAnimation animation) : _animation(animation) {}

  void SetPrizes(const FortuneWheel& prizes);
  // Does nothing during a spin and after it, until the wheel is back at its start. If no sector is awarded, the wheel
  // does not turn and the spin completes at once, so that the player can go on.
  void Spin();
  // Sets the trigger and waits until the state's clip has ended. Does not wait if there is no such state.
  Task<> PlayToEnd(AnimatorHash trigger, AnimatorHash state);

 private:
  virtual Animator& GetAnimator() const = 0;
  virtual void OnSpinCompleted() = 0;

  void OnStart() override;
  Task<> Turn();
  Task<> Revive();
  Tween ScaleTo(Vector3 scale, float seconds);

  const SpinAnimation _animation;
  std::int64_t _target = 0;
  Quaternion _startRotation;
  Vector3 _startScale{1, 1, 1};
  bool _isAtStart = true;
};

}  // namespace qs::minigames
