/*
 * Turns a ring by changing its Z angle on each update, then lands it with a tween. StartSpinning
 * must come first, since the speed it builds up also decides the direction of the landing.
 */
#include "client/features/zarnel/wheel/ui/zarnel_wheel_movement.h"

#include <utility>

#include "engine/motion/rect_tweens.h"
#include "engine/motion/value_tween.h"

namespace qs::zarnel {

void ZarnelWheelMovement::StartSpinning(Action onInitialSpinComplete) {
  _isTurning = true;
  TweenValue(0.0f, RotationSpeed, InitialSpinTime, {this, &ZarnelWheelMovement::SetSpeed})
      .SetTarget(*this)
      .OnComplete(std::move(onInitialSpinComplete));
}

// Jumps to the target, which nobody notices at full speed, and slows down during one more turn.
void ZarnelWheelMovement::SetTargetAngle(float degrees, Action onTargetReached) {
  // Stops OnUpdate from changing the angle, which would otherwise work against the tween.
  _isTurning = false;
  // With the default offset, 108 degrees become 180.
  SetAngle(TargetAngleOffset + degrees);
  TweenSpin(*WheelRoot, {0, 0, _wheelSpeed > 0 ? FullTurn : -FullTurn}, LandingSeconds)
      .SetEase(Easing::OutSine)
      .OnComplete(std::move(onTargetReached));
}

void ZarnelWheelMovement::OnUpdate(float seconds) {
  if (_isTurning) SetAngle(WheelRoot->LocalEuler().Z + _wheelSpeed * seconds);
}

void ZarnelWheelMovement::SetAngle(float degrees) {
  const Vector3 now = WheelRoot->LocalEuler();
  WheelRoot->SetLocalEuler({now.X, now.Y, degrees});
}

}  // namespace qs::zarnel
