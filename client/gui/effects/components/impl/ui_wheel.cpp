/*
 * Spins a wheel and brings it to rest at a chosen segment. Spin builds one sequence that winds the
 * wheel back, turns it at constant speed and slows it down to the landing angle. Land then pulses
 * the segment and announces the landing. The segments are children of the container and are found
 * by their order, so a change of that order has to be undone before the next spin.
 */
#include "client/gui/effects/components/ui_wheel.h"

#include "base/format.h"
#include "engine/motion/rect_tweens.h"
#include "engine/motion/sequence.h"
#include "engine/ui/layout_group.h"

template class qs::KnownComponent<qs::effects::UIWheel>;

namespace qs::effects {

namespace {

constexpr float kClockwiseTurn = -360;
constexpr float kWindBackSeconds = 1;
constexpr float kSlowDownSecondsPerSegment = 0.35f;
constexpr float kIdleSpinTime = 10'000'000;

}  // namespace

UIWheel::Landing UIWheel::LandingOn(int segment, int segmentCount) {
  // Segment 3 of 8 lies at 135 degrees, so the wheel ends at -225 and takes 5 * 0.35 = 1.75
  // seconds. The count must not be zero.
  const int wholeDegrees = segment * 360 / segmentCount;
  return {.EndRotation = static_cast<float>(wholeDegrees) + kClockwiseTurn,
          .Seconds = static_cast<float>(segmentCount - segment) * kSlowDownSecondsPerSegment};
}

void UIWheel::Spin(int landingSegment) {
  const GameObject& container = ContainerSegments->Owner();
  const int count = container.ChildCount();
  // An empty wheel accepts any number: it spins with the landing values it already had and pulses
  // nothing.
  if (count > 0 && (landingSegment < 0 || landingSegment >= count)) {
    throw ArgumentOutOfRangeException(Format("A wheel of {0} segments has no segment {1}.", count, landingSegment));
  }
  KillContainerTweens();
  _pulse.Complete();  // a pulsing segment is out of its place among the children
  _landingSegment = count > 0 ? &container.Child(landingSegment) : nullptr;
  if (count > 0) _landing = LandingOn(landingSegment, count);

  const float woundBack = ContainerSegments->LocalEuler().Z - BackBoostSpinAngle;
  // The turn to 0 in no time gives the slowing down a fixed starting angle, whatever the constant
  // spin ended on. Two loops per second for 3 seconds make -2160 degrees.
  _wheelSequence =
      Sequence::Create()
          .Append(RotateTo(woundBack, kWindBackSeconds).SetEase(Easing::OutCubic))
          .AppendCallback({this, &UIWheel::RaiseConstantSpeedStarted})
          .Append(RotateTo(SpinLoopsPerSecond * kClockwiseTurn * SpinDuration, SpinDuration).SetEase(Easing::Linear))
          .Append(RotateTo(0, 0))
          .AppendCallback({this, &UIWheel::RaiseSlowingDownStarted})
          .Append(RotateTo(_landing.EndRotation, _landing.Seconds).SetEase(Easing::OutQuart))
          .OnComplete({this, &UIWheel::Land});
}

void UIWheel::StopSpin() {
  _wheelSequence.Kill();
  ContainerSegments->SetLocalRotation({});
}

void UIWheel::StartIdleSpin() {
  // One very long tween stands in for an endless one. Its angle grows with its time, so the speed
  // depends on IdleSpinLoopsPerSecond alone.
  RotateTo(IdleSpinLoopsPerSecond * kClockwiseTurn * kIdleSpinTime, kIdleSpinTime).SetEase(Easing::Linear);
}

void UIWheel::Reset() {
  StopSpin();
  KillContainerTweens();
}

// The segments have to be destroyed at once, since the loop ends only when the child count has
// dropped to zero.
void UIWheel::Empty() {
  const GameObject& container = ContainerSegments->Owner();
  while (container.ChildCount() > 0) DestroyNow(container.Child(0));
}

Tween UIWheel::RotateTo(float degrees, float seconds) const {
  return TweenLocalRotation(*ContainerSegments, Vector3(0, 0, degrees), seconds, Turn::Full);
}

void UIWheel::Land() {
  if (_landingSegment) PulseLandingSegment();
  OnWheelLanded();
}

void UIWheel::PulseLandingSegment() {
  // The segment becomes the last child, to be drawn on top. An enabled layout would then move all segments.
  if (auto* radialLayout = ContainerSegments->Owner().Get<LayoutGroup>()) radialLayout->SetEnabled(false);
  const int index = _landingSegment->SiblingIndex();
  _landingSegment->SetSiblingIndex(ContainerSegments->Owner().ChildCount() - 1);
  _pulse = TweenPunchScale(_landingSegment->Rect(), {0.1f, 0.1f, 0.1f}, /*seconds=*/1, /*vibrato=*/4, /*elasticity=*/1);
  // Puts the segment back in its place, on which the next choice by index depends.
  _pulse.OnComplete([segment = _landingSegment, index] { segment->SetSiblingIndex(index); });
}

}  // namespace qs::effects
