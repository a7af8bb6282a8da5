/*
 * Keeps interface elements in idle motion and uses random numbers to vary their angles, durations
 * and delays. One component turns its rect without end, one tilts and drifts around the pose it
 * had when enabled, and one swings an image between two colours. The wobble uses no looping tween:
 * when one of its tweens completes, it creates a successor with a new random target. The other two
 * leave the repetition to the tween itself.
 */
#include "client/gui/effects/components/idle_tweens.h"

#include "client/core/utils/motion/tween_extensions.h"
#include "engine/device/random.h"
#include "engine/motion/rect_tweens.h"
#include "engine/platform.h"

template class qs::KnownComponent<qs::effects::ContinualRandomRotationTween>;
template class qs::KnownComponent<qs::effects::ContinualRandomWobbleTween>;
template class qs::KnownComponent<qs::effects::YoYoColorTween>;

namespace qs::effects {

namespace {

constexpr int kLoopForever = -1;

float RandomBetween(float from, float to) { return Platform::Get<IRandom>().Real(from, to); }
float RandomAroundZero(float range) { return RandomBetween(-range, range); }

}  // namespace

void ContinualRandomRotationTween::OnStart() {
  const float turn = _isReversedDirection ? -*_quarterCircle : *_quarterCircle;
  // The random angle has to be applied before the tween is made, because the end angle is computed
  // from the rotation in place at that time.
  Rect().SetLocalRotation(Rect().LocalRotation() * Quaternion::Euler({0, 0, RandomBetween(0, 360)}));
  const float seconds = RandomBetween(_animationTimeMin, _animationTimeMax);
  _rotateTween =
      TweenRotation(Rect(), Rect().LocalEuler() + Vector3(0, 0, turn), seconds, Turn::Full).SetLoops(kLoopForever);
}

void ContinualRandomWobbleTween::OnEnabled() {
  // New targets are measured from this pose and not from the current one, so random offsets do not
  // add up over time.
  _startRotation = Rect().Euler();
  _startPosition = Rect().LocalPosition();
  CreateRotationTween(RandomBetween(_animationTimeMin, _animationTimeMax));
  CreatePositionTween(RandomBetween(_animationTimeMin, _animationTimeMax));
}

void ContinualRandomWobbleTween::OnDestroyed() {
  // The completion callbacks capture this, so the tweens must not outlive the component.
  _rotationTween.Kill();
  _positionTween.Kill();
}

void ContinualRandomWobbleTween::CreateRotationTween(float seconds) {
  _rotationTween.Kill();
  const Vector3 angles = _startRotation + Vector3(0, 0, RandomAroundZero(_rotationRange));
  _rotationTween = TweenRotation(Rect(), angles, seconds).SetEase(*_easeType);
  // The duration is drawn once in OnEnabled and handed on; only the target changes from one tween
  // to the next.
  _rotationTween.OnComplete([this, seconds] { CreateRotationTween(seconds); });
}

void ContinualRandomWobbleTween::CreatePositionTween(float seconds) {
  _positionTween.Kill();
  const Vector3 offset{RandomAroundZero(_xMovementRange), RandomAroundZero(_yMovementRange)};
  _positionTween = TweenLocalPosition(Rect(), _startPosition + offset, seconds).SetEase(*_easeType);
  _positionTween.OnComplete([this, seconds] { CreatePositionTween(seconds); });
}

void YoYoColorTween::OnStart() {
  _image->SetColor(_startColor);
  // The random delay, up to one full length, lets several such images start out of step.
  _colorTween = utils::TweenExtensions::DOColor(*_image, _endColor, _animationLength)
                    .SetEase(Easing::OutSine)
                    .SetLoops(kLoopForever, LoopType::Yoyo)
                    .SetDelay(RandomBetween(0, _animationLength));
}

}  // namespace qs::effects
