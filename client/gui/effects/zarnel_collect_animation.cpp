/*
 * Chains the collect effect through callbacks: the end of the appearance starts the flight, the
 * end of the flight triggers the disappearance, and its end reports completion and schedules the
 * removal. The target must be set before the appearance ends, since Fly reads it then.
 */
#include "client/gui/effects/zarnel_collect_animation.h"

#include "client/core/utils/timing/timer.h"
#include "engine/motion/rect_tweens.h"

template class qs::KnownComponent<qs::effects::ZarnelCollectAnimation>;

namespace qs::effects {

constexpr float kFlightSeconds = 1;
constexpr float kLingerSeconds = 1;

void ZarnelCollectAnimation::OnCreated() {
  _animator->AddListener("AppearCompleted", {this, &ZarnelCollectAnimation::Fly});
  _animator->AddListener("DisappearCompleted", {this, &ZarnelCollectAnimation::Complete});
  ZarnelStrikeAnimation::OnCreated();
}

void ZarnelCollectAnimation::SetAnimationTargetPosition(Vector3 position) {
  // Kept as passed in for the flight; the base class converts its own copy to local coordinates
  // for the bolt.
  _destinationPoint = position;
  ZarnelStrikeAnimation::SetAnimationTargetPosition(position);
}

void ZarnelCollectAnimation::Fly() {
  _moveTween = TweenPosition(Rect(), _destinationPoint, kFlightSeconds)
                   .SetEase(Easing::OutExpo)
                   .OnComplete({this, &ZarnelCollectAnimation::Disappear});
}

void ZarnelCollectAnimation::Complete() {
  AnimationCompleted();
  utils::SetTimeout(*this, {this, &ZarnelCollectAnimation::Remove}, kLingerSeconds);
}

}  // namespace qs::effects
