#pragma once

#include "base/callback.h"
#include "engine/scene/component.h"
#include "engine/scene/fields.h"

namespace qs::zarnel {

// Turns one ring of the wheel. Once it is up to speed, it turns until it gets the angle at which it lands.
class ZarnelWheelMovement final : public Component {
 public:
  static constexpr float FullTurn = 360;
  static constexpr float LandingSeconds = 2;

  Ref<RectTransform> WheelRoot{"_wheelRootTransform"};
  Setting<float> RotationSpeed{"_rotationSpeed", -200};        // in degrees a second
  Setting<float> InitialSpinTime{"_initialSpinTime", 4};       // in seconds, until it has this speed
  Setting<float> TargetAngleOffset{"_targetAngleOffset", 72};  // in degrees, added to every target

  void StartSpinning(Action onInitialSpinComplete = nullptr);
  void SetTargetAngle(float degrees, Action onTargetReached);

  void OnUpdate(float seconds) override;

 private:
  void SetSpeed(float speed) { _wheelSpeed = speed; }
  void SetAngle(float degrees);

  float _wheelSpeed = 0;
  bool _isTurning = false;
};

}  // namespace qs::zarnel
