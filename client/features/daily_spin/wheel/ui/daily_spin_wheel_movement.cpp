/*
 * Turns the wheel with two routines and a chain of tweens. One routine adds speed times frame time
 * to the angle; the other waits until the shortest turn is over and then starts the landing tween,
 * which is followed by the bounce and the caller's action. The flags _keepSpin and
 * _wheelHasLandingTarget join the two: the free turning goes on until the first is false and the
 * second true, and then leaves the angle to the landing.
 */
#include "client/features/daily_spin/wheel/ui/daily_spin_wheel_movement.h"

#include <utility>

#include "engine/engine.h"
#include "engine/motion/rect_tweens.h"
#include "engine/motion/value_tween.h"

namespace qs::daily_spin {

void DailySpinWheelMovement::StartSpinning() {
  StopRoutines();
  _wheelSpeed = 0;
  // A target left from the last spin would let this one stop as soon as its shortest time is over.
  _wheelHasLandingTarget = false;
  _keepSpin = true;
  _speedTweener = TweenValue<float>(
                      0, 1, _initialSpinDuration,
                      {this, [this](float share) { _wheelSpeed = _startSpinCurve->Evaluate(share) * _rotationSpeed; }})
                      .OnComplete({this, &DailySpinWheelMovement::OnSpedUp});
  _spinWheelRoutine = StartRoutine(Spin());
}

void DailySpinWheelMovement::OnSpedUp() {
  _keepSpinning = DelayedCall(_keepSpinDuration, {this, [this] { _keepSpin = false; }}).IgnoreTimeScale();
}

Routine DailySpinWheelMovement::Spin() {
  while (_keepSpin || !_wheelHasLandingTarget) {
    SetLocalZ(Rect().LocalEuler().Z + _wheelSpeed * Engine::Current().Time().Delta);
    co_yield Wait::EndOfFrame();
  }
}

void DailySpinWheelMovement::SetTargetAngle(float degrees, Action onTargetReached) {
  _targetAngle = degrees;
  _onTargetReached = std::move(onTargetReached);
  _wheelHasLandingTarget = true;
  if (IsLive()) {
    _spinToTargetRoutine = StartRoutine(SpinToTarget());
  } else {  // a hidden wheel does not turn, but its caller waits for it
    SetLocalZ(degrees);
    OnTargetReached();
  }
}

Routine DailySpinWheelMovement::SpinToTarget() {
  if (_keepSpin) co_yield Wait::While([this] { return _keepSpin; });
  Land();
}

// Adds a turn forwards, or two backwards.
void DailySpinWheelMovement::Land() {
  // With a target of 340 and a start of 100 the landing runs to 690 forwards or to -390 backwards,
  // and the bounce adds 10. A single turn back could be as short as 20 degrees, from 0 to -20.
  _targetAngle += _rotationSpeed > 0 ? FullRotation : -2 * FullRotation;
  const Vector3 start = Rect().LocalEuler();
  const Vector3 end(start.X, start.Y, _targetAngle - HalfSegment);
  _rotationTweener = TweenValue<float>(0, 1, _endSpinDuration,
                                       {this,
                                        [this, start, end](float share) {
                                          Rect().SetEuler(Lerp(start, end, Clamp01(_endSpinCurve->Evaluate(share))));
                                        }})
                         .OnComplete({this, &DailySpinWheelMovement::PositionWheelOnTarget});
}

void DailySpinWheelMovement::PositionWheelOnTarget() {
  const Vector3 now = Rect().LocalEuler();
  // Kept in the same handle as the landing, so StopRoutines can kill the bounce too.
  _rotationTweener = TweenLocalRotation(Rect(), Vector3(now.X, now.Y, now.Z + HalfSegment), _bounceSpinDuration)
                         .SetEase(Easing::OutBounce)
                         .OnComplete({this, &DailySpinWheelMovement::OnTargetReached});
}

void DailySpinWheelMovement::OnTargetReached() {
  const Action reached = _onTargetReached;  // it may start the next spin
  reached();
}

// Nothing here replaces the action, so the bounce reports to the one from the last SetTargetAngle.
void DailySpinWheelMovement::SkipSpin(float degrees) {
  StopRoutines();
  _wheelHasLandingTarget = true;
  SetLocalZ(degrees - HalfSegment);
  PositionWheelOnTarget();
}

void DailySpinWheelMovement::StopRoutines() {
  StopRoutine(_spinWheelRoutine);
  StopRoutine(_spinToTargetRoutine);
  for (const Tween& each : {_rotationTweener, _speedTweener, _keepSpinning}) each.Kill();
  _keepSpin = false;  // nothing is left that would end it
}

void DailySpinWheelMovement::SetLocalZ(float degrees) {
  const Vector3 now = Rect().LocalEuler();
  Rect().SetLocalEuler({now.X, now.Y, degrees});
}

}  // namespace qs::daily_spin
