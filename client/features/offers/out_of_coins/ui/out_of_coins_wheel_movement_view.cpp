/*
 * Spins the wheel with two cooperating loops: the routine lowers the speed and decides when to
 * land, while OnUpdate() turns the wheel by that speed and moves the pointer. They share
 * _wheelSpeed, _lastStep and _spinWheel.
 */
#include "client/features/offers/out_of_coins/ui/out_of_coins_wheel_movement_view.h"

#include <algorithm>
#include <cmath>

namespace qs::offers {
namespace {

constexpr float kFullTurn = OutOfCoinsWheelMovementView::TotalDegrees;

// How far the wheel has turned backwards from one angle to the other, in [0, 360).
float TurnedBack(float from, float to) {
  const float turned = std::fmod(from - to, kFullTurn);
  return turned < 0 ? turned + kFullTurn : turned;
}

}  // namespace

// From -500 the speed rises by 25 every quarter second and reaches -100 after 16 steps, or 4
// seconds. Then it rises by 0.5 a frame to -75 in 50 frames, and stays there until a target is
// reached.
Routine OutOfCoinsWheelMovementView::ReduceWheelSpeed(float initialSpeed, Action onStopped) {
  // Drops the target of the former spin. A new target must be set after this line, or it is lost
  // and the wheel turns on.
  _wheelHasLandingTarget = false;
  _spinWheel = true;
  _wheelSpeed = initialSpeed;
  _lastStep = 0;
  while (_wheelSpeed < 0) {
    if (_wheelSpeed < QuickSpeedLimit) {
      _tickerAngleLimiter = _wheelSpeed;
      _wheelSpeed += QuickSpeedReduction;
      co_yield Wait::ForSeconds(QuickSpeedUpdateRate);
    } else {
      _tickerAngleLimiter = QuickSpeedLimit;
      if (TryStopWheel()) break;
      if (_wheelSpeed < SlowSpeedLimit) _wheelSpeed += SlowSpeedReduction;
      co_yield Wait::EndOfFrame();
    }
  }
  onStopped();
}

void OutOfCoinsWheelMovementView::SetTargetAngle(float degrees) {
  _targetAngle = degrees;
  _wheelHasLandingTarget = true;
}

// A long frame can step over the target, so the wheel also lands if its last step has crossed it.
bool OutOfCoinsWheelMovementView::TryStopWheel() {
  if (!_wheelHasLandingTarget || _wheelSpeed < SlowSpeedLimit) return false;
  const float beyond = TurnedBack(_targetAngle, WheelRoot->Euler().Z);
  const bool isNear = std::min(beyond, kFullTurn - beyond) < WheelAngleEnd;
  // With the target at 72 and a step of -10 from 76 to 66, the wheel is 6 degrees beyond: too far
  // to be near, but less than the step, so it has crossed the target and lands.
  if (!isNear && beyond > std::abs(_lastStep)) return false;
  SetWheelAngle(_targetAngle);
  _spinWheel = false;
  _wheelSpeed = 0;
  return true;
}

void OutOfCoinsWheelMovementView::OnUpdate(float seconds) {
  if (!_spinWheel) return;
  _lastStep = _wheelSpeed * seconds;
  SetWheelAngle(WheelRoot->Euler().Z + _lastStep);
  MoveTicker();
}

void OutOfCoinsWheelMovementView::SetWheelAngle(float degrees) {
  const Vector3 now = WheelRoot->Euler();
  WheelRoot->SetEuler({now.X, now.Y, degrees});
}

void OutOfCoinsWheelMovementView::MoveTicker() {
  // Edges lie halfway between segment centres. At 20 degrees the distance is 2 and at 5 it is 23,
  // both in range (below 4 or above 22); at 0 it is 18, which is out.
  const float distance = std::fmod(WheelRoot->Euler().Z + SegmentDegrees / 2, SegmentDegrees);  // behind an edge
  const bool isOnRange = distance < TickerAngleEnd || distance > SegmentDegrees - (kFullTurn - TickerAngleStart);
  // Acts only when the range is entered or left, so the sound plays once per edge and not every
  // frame.
  if (std::exchange(_isPreviousAngleOnRange, isOnRange) == isOnRange) return;
  if (isOnRange) OnPlayTickerSound();
  // Between edges a fast wheel keeps the pointer bent: a limiter of -500 gives 40 degrees, and
  // -100 gives 0.
  const float angle =
      isOnRange ? TickerAngleLimitRotation : (_tickerAngleLimiter - QuickSpeedLimit) * TickerRotationScaler;
  Ticker->SetLocalEuler({0, 0, angle});
}

}  // namespace qs::offers
