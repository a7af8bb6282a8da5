#pragma once

#include "base/event.h"
#include "engine/scene/component.h"
#include "engine/scene/fields.h"

namespace qs::offers {

// Turns the prize wheel, always backwards, so that its speeds are negative. It slows down until it turns slowly enough
// to land, and keeps turning until there is a target.
class OutOfCoinsWheelMovementView final : public Component {
 public:
  // In degrees a second.
  static constexpr float QuickSpeedLimit = -100;
  static constexpr float SlowSpeedLimit = -75;
  static constexpr float QuickSpeedReduction = 25;   // every QuickSpeedUpdateRate seconds
  static constexpr float SlowSpeedReduction = 0.5f;  // every frame
  static constexpr float QuickSpeedUpdateRate = 0.25f;
  // In degrees.
  static constexpr float TotalDegrees = 360;
  static constexpr float SegmentDegrees = 36;
  static constexpr float WheelAngleEnd = 3;  // lands from this distance
  static constexpr float TickerAngleLimitRotation = 70;
  static constexpr float TickerAngleStart = 346;  // the edge of a segment lifts the pointer from here
  static constexpr float TickerAngleEnd = 4;      // to here
  static constexpr float TickerRotationScaler = -0.1f;

  Event<> OnPlayTickerSound;

  Ref<RectTransform> WheelRoot{"_wheelRootTransform"};
  Ref<RectTransform> Ticker{"_tickerTransform"};

  // The routine of a whole spin. The speed of 0 or more stops at once.
  Routine ReduceWheelSpeed(float initialSpeed, Action onStopped);
  void SetTargetAngle(float degrees);

  void OnUpdate(float seconds) override;

 private:
  bool TryStopWheel();
  void SetWheelAngle(float degrees);
  void MoveTicker();

  float _wheelSpeed = 0;
  float _lastStep = 0;  // the degrees of the last frame
  float _tickerAngleLimiter = 0;
  float _targetAngle = 0;
  bool _spinWheel = false;
  bool _isPreviousAngleOnRange = false;
  bool _wheelHasLandingTarget = false;
};

}  // namespace qs::offers
