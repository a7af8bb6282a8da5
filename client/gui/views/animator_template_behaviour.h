/*
 * Gives the template components that derive from it a reference to an Animator.
 */
#pragma once

#include "client/gui/views/legacy_view.h"
#include "engine/motion/animator.h"

namespace qs::views {

class AnimatorTemplateBehaviour : public TemplateBehaviour {
 public:
  Ref<Animator> TransitionAnimator{"TransitionAnimator"};
};

}  // namespace qs::views
