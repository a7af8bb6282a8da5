/*
 * Flies a transform from its starting position to a target over a set time. Initialize has to run
 * first, because it stores the start that Pose uses and OnDisabled restores. Play starts the Fly
 * routine, which waits for the delay, calls Pose once a frame and then AnimationCompleted.
 */
#include "client/features/fly_ins/uncollected_orb_fly_to_position.h"

#include "engine/device/random.h"
#include "engine/engine.h"
#include "engine/platform.h"
#include "engine/scene/rect_transform.h"

namespace qs::effects {
namespace {

constexpr Vector3 kInitialItemScale{1, 1, 1};

}  // namespace

void UncollectedOrbFlyToPosition::Initialize() { _initialPosition = FXRectTransform->Position(); }

void UncollectedOrbFlyToPosition::Play() { StartRoutine(Fly()); }

void UncollectedOrbFlyToPosition::OnEnabled() {
  if (PlayOnEnable) Play();
}

void UncollectedOrbFlyToPosition::OnDisabled() {
  if (!_initialPosition || !FXRectTransform) return;
  FXRectTransform->SetLocalScale(kInitialItemScale);
  FXRectTransform->SetPosition(*_initialPosition);
}

Routine UncollectedOrbFlyToPosition::Fly() {
  if (RandomStartTime) {
    DelayStartTime = DelayStartTime + Platform::Get<IRandom>().Real(0, RandomStartTimeMax);
  }
  co_yield Wait::ForSeconds(DelayStartTime);

  // The last frame can overshoot the length, so the curve may be asked for a value past 1. With a
  // length of 0 the loop is skipped and the flight completes at once.
  for (float elapsed = 0; elapsed < AnimationLengthInSeconds;) {
    elapsed += Engine::Current().Time().Delta;
    Pose(EaseAnimationCurve->Evaluate(elapsed / AnimationLengthInSeconds));
    co_yield Wait::NextFrame();
  }
  AnimationCompleted();
}

void UncollectedOrbFlyToPosition::Pose(float progress) {
  if (!TargetFXRectTransform) return;
  const float share = Clamp01(progress);
  const Vector3 swerve{HorizontalDisplacementAnimation->Evaluate(share),
                       VerticalDisplacementAnimation->Evaluate(share)};
  const float scale = UnlockedSizeAnimation->Evaluate(share);
  FXRectTransform->SetLocalScale({scale, scale, scale});
  // The swerve shifts the target, so its effect grows with the share: at 0.5 a vertical value of
  // 40 moves the orb by 20. The curves must end at 0 for the orb to land exactly on the target.
  FXRectTransform->SetPosition(Lerp(_initialPosition.value_or(Vector3()), _targetPosition + swerve, share));
}

}  // namespace qs::effects

template class qs::KnownComponent<qs::effects::UncollectedOrbFlyToPosition>;
