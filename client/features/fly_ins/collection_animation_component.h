#pragma once

#include "client/gui/effects/base_animate_to_position.h"
#include "engine/motion/animator.h"
#include "engine/motion/easing.h"
#include "engine/scene/fields.h"

namespace qs::effects {

// One item that appears, flies to its counter, disappears and then removes itself. Its animator controls how it appears
// and disappears.
class CollectionAnimationComponent : public BaseAnimateToPosition {
 public:
  Setting<float> DelayInSeconds{"DelayInSeconds", 1};
  Setting<float> TweenDuration{"TweenDuration", 2};
  Setting<Easing> Ease{"Ease", Easing::OutExpo};

  void SetAnimationTargetPosition(Vector3 position) override { _destinationPoint = position; }

 private:
  void OnCreated() override;

  void Fly();
  void Disappear();
  void Complete();
  void Remove();

  Sibling<Animator> _animator;
  Vector3 _destinationPoint;
};

}  // namespace qs::effects
