#pragma once

#include "client/gui/views/transition_components.h"
#include "engine/motion/animator.h"

namespace qs::views {

// Shows and hides a view by playing animator states; the animator is enabled only while one plays. Playing a state
// before the previous one has ended replaces it, and the previous promise never completes.
class DefaultPopupAnimationController : public Component, public IAnimatedTransition {
 public:
  void OnCreated() override;

  std::shared_ptr<IPromise<>> PlayShowAnimation() override { return PlayState("Appear"); }
  std::shared_ptr<IPromise<>> PlayHideAnimation() override { return PlayState("Disappear"); }

 protected:
  std::shared_ptr<IPromise<>> PlayState(AnimatorHash state);

 private:
  void OnAnimationFinished();

  Ref<Animator> _animator{"Animator"};
  std::shared_ptr<Promise<>> _currentAnimation;
};

class MissionsToRewardsAnimationController final : public DefaultPopupAnimationController,
                                                   public IMissionsToRewardsTransition {
 public:
  std::shared_ptr<IPromise<>> PlayMissionsAppearAnimation() override { return PlayState("MissionsAppear"); }
  std::shared_ptr<IPromise<>> PlayRewardsAppearAnimation() override { return PlayState("RewardsAppear"); }
};

}  // namespace qs::views
