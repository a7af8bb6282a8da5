/*
 * Turns the wheel with a single tween from its present angle to a target and then calls the
 * callback given to Spin. A skip sets the final angle directly and ends in the same callback.
 */
#include "client/features/daily_spin/wheel/ui/supreme_spin_wheel_movement.h"

#include <utility>

#include "engine/motion/value_tween.h"
#include "engine/scene/rect_transform.h"

namespace qs::daily_spin {

void SupremeSpinWheelMovement::Spin(float degrees, Action onTargetReached) {
  // With the default delta of 1440, a segment at 72 degrees gives 1512: four turns and then 72.
  _targetAngle = _rotationDelta + degrees;
  _onTargetReached = std::move(onTargetReached);
  StartSpinning();
}

void SupremeSpinWheelMovement::StartSpinning() {
  StopTweeners();
  const Vector3 start = Rect().LocalEuler();
  const Vector3 end(start.X, start.Y, _targetAngle);
  _rotationTweener = TweenValue<float>(0, 1, _spinDuration,
                                       {this,
                                        [this, start, end](float share) {
                                          Rect().SetEuler(Lerp(start, end, Clamp01(_spinCurve->Evaluate(share))));
                                        }})
                         .OnComplete({this, &SupremeSpinWheelMovement::OnTargetReached});
}

void SupremeSpinWheelMovement::SkipSpin(float degrees) {
  const Vector3 now = Rect().LocalEuler();
  Rect().SetLocalEuler({now.X, now.Y, degrees});
  // The tween is killed before the callback runs, because a spin started there would otherwise be
  // killed too.
  StopTweeners();
  OnTargetReached();
}

void SupremeSpinWheelMovement::OnTargetReached() {
  const Action reached = _onTargetReached;  // it may start the next spin
  reached();
}

}  // namespace qs::daily_spin
