#pragma once

#include "client/gui/effects/zarnel_strike_animation.h"
#include "engine/motion/animator.h"
#include "engine/motion/tween.h"

namespace qs::effects {

// A strike that also flies to its target once it has appeared, and removes itself there. It reports completion twice:
// when the bolt ends, and when the effect has disappeared.
class ZarnelCollectAnimation final : public ZarnelStrikeAnimation {
 public:
  void SetAnimationTargetPosition(Vector3 position) override;

 private:
  void OnCreated() override;
  void OnDestroyed() override { _moveTween.Kill(); }

  void Fly();
  void Disappear() { _animator->SetTrigger("Disappear"); }
  void Complete();
  void Remove() { Destroy(Owner()); }

  Sibling<Animator> _animator;
  Vector3 _destinationPoint;
  Tween _moveTween;
};

}  // namespace qs::effects
