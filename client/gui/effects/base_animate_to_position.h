#pragma once

#include "base/event.h"
#include "engine/math.h"
#include "engine/scene/component.h"

namespace qs::effects {

// An effect that moves to a target position.
class IAnimateToPosition {
 public:
  virtual ~IAnimateToPosition() = default;

  Event<> AnimationCompleted;

  virtual GameObject& SceneObject() const = 0;
  virtual void SetAnimationTargetPosition(Vector3 position) = 0;  // in world space
};

class BaseAnimateToPosition : public Component, public IAnimateToPosition {
 public:
  GameObject& SceneObject() const override { return Owner(); }
};

}  // namespace qs::effects
