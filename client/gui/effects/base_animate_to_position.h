#pragma once

#include "base/event.h"
#include "engine/math.h"
#include "engine/scene/component.h"

namespace qs::effects {

// Something that flies to a place.
class IAnimateToPosition {
 public:
  virtual ~IAnimateToPosition() = default;

  Event<> AnimationCompleted;

  virtual GameObject& SceneObject() const = 0;
  virtual void SetAnimationTargetPosition(Vector3 position) = 0;  // in the world
};

class BaseAnimateToPosition : public Component, public IAnimateToPosition {
 public:
  GameObject& SceneObject() const override { return Owner(); }
};

}  // namespace qs::effects
