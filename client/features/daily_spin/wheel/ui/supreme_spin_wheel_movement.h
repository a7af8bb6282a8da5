#pragma once

#include "engine/motion/tween.h"
#include "engine/scene/component.h"
#include "engine/scene/fields.h"

namespace qs::daily_spin {

// Turns the supreme wheel, whose segment is known from the start, in one movement.
class SupremeSpinWheelMovement final : public Component {
 public:
  void Spin(float degrees, Action onTargetReached);
  // Ends the movement there at once.
  void SkipSpin(float degrees);
  // Leaves the wheel as it is. Nobody is told.
  void StopTweeners() { _rotationTweener.Kill(); }

  void OnDisabled() override { StopTweeners(); }
  void OnDestroyed() override { StopTweeners(); }

 private:
  void StartSpinning();
  void OnTargetReached();

  Setting<float> _rotationDelta{"_rotationDelta", 4 * 360};  // whole turns, added to each target
  Setting<float> _spinDuration{"_spinDuration", 4};
  Setting<Curve> _spinCurve{"_spinCurve"};  // the share of the way to the target

  float _targetAngle = 0;
  Action _onTargetReached;
  Tween _rotationTweener;
};

}  // namespace qs::daily_spin
