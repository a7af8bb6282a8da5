/*
 * Two interchangeable show and hide animations behind IAnimatedTransition, one for the position
 * and one for the scale. In both, OnCreated sets the start state, and the show and hide methods
 * pass a fixed target to one shared tween method.
 */
#pragma once

#include "client/gui/views/transition_components.h"
#include "engine/motion/easing.h"
#include "engine/scene/component.h"
#include "engine/scene/fields.h"

namespace qs::views {

// Slides its object in from an offset, and out again.
class TweenViewTransition final : public Component, public IAnimatedTransition {
 public:
  // Read once, in OnCreated. Changing it later does not move the hidden position.
  Setting<Vector3> InitialOffset{"InitialOffset"};
  // Used in both directions, and read each time an animation starts.
  Setting<float> Duration{"Duration"};
  Setting<Easing> Ease{"Ease"};

  void OnCreated() override;
  std::shared_ptr<IPromise<>> PlayShowAnimation() override { return MoveTo(_shown); }
  std::shared_ptr<IPromise<>> PlayHideAnimation() override { return MoveTo(_hidden); }

 private:
  std::shared_ptr<IPromise<>> MoveTo(Vector3 position);

  // Both are local positions that OnCreated sets, so neither animation may be played before it.
  Vector3 _shown;
  Vector3 _hidden;
};

// Scales its object up from zero, and down again.
class TweenViewScaleTransition final : public Component, public IAnimatedTransition {
 public:
  Setting<float> Duration{"Duration"};
  Setting<Easing> Ease{"Ease"};

  void OnCreated() override;
  // The target is 1 whatever scale the template had, because OnCreated overwrites that scale
  // without keeping it.
  std::shared_ptr<IPromise<>> PlayShowAnimation() override { return ScaleTo(1); }
  std::shared_ptr<IPromise<>> PlayHideAnimation() override { return ScaleTo(0); }

 private:
  std::shared_ptr<IPromise<>> ScaleTo(float scale);
};

}  // namespace qs::views
