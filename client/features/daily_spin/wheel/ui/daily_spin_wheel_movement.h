#pragma once

#include "engine/motion/tween.h"
#include "engine/scene/component.h"
#include "engine/scene/fields.h"

namespace qs::daily_spin {

// Turns the daily wheel. It starts before the backend has said where it must stop.
class DailySpinWheelMovement final : public Component {
 public:
  static constexpr float FullRotation = 360;
  static constexpr float HalfSegment = 10;

  // Speeds up, and then keeps turning until there is a target.
  void StartSpinning();
  // Lands there once the wheel has turned for its shortest time, half a segment short, and bounces into place.
  void SetTargetAngle(float degrees, Action onTargetReached);
  // Lands there at once. Only the bounce is still played.
  void SkipSpin(float degrees);
  // Leaves the wheel as it is. Nobody is told.
  void StopRoutines();

  void OnDisabled() override { StopRoutines(); }

 private:
  Routine Spin();
  Routine SpinToTarget();
  void OnSpedUp();
  void Land();
  void PositionWheelOnTarget();
  void OnTargetReached();
  void SetLocalZ(float degrees);

  Setting<float> _rotationSpeed{"_rotationSpeed", 360};  // in degrees a second; the sign is the direction
  Setting<float> _initialSpinDuration{"_initialSpinDuration", 0.5f};
  Setting<float> _keepSpinDuration{"_keepSpinDuration", 1};  // at full speed, in real time
  Setting<float> _endSpinDuration{"_endSpinDuration", 2};
  Setting<float> _bounceSpinDuration{"_bounceSpinDuration", 0.5f};
  Setting<Curve> _startSpinCurve{"_StartSpinCurve"};  // the share of the full speed
  Setting<Curve> _endSpinCurve{"_EndSpinCurve"};      // the share of the way to the target

  float _wheelSpeed = 0;
  float _targetAngle = 0;
  bool _wheelHasLandingTarget = false;
  bool _keepSpin = false;  // until the wheel has turned for its shortest time
  Action _onTargetReached;
  RoutineHandle _spinWheelRoutine;
  RoutineHandle _spinToTargetRoutine;
  Tween _rotationTweener;
  Tween _speedTweener;
  Tween _keepSpinning;
};

}  // namespace qs::daily_spin
