/*
 * Turns the animator's AnimationFinished event into the completion of the promise that PlayState
 * handed out.
 */
#include "client/gui/views/popup_animation_controller.h"

#include <utility>

template class qs::KnownComponent<qs::views::DefaultPopupAnimationController>;
template class qs::KnownComponent<qs::views::MissionsToRewardsAnimationController>;

namespace qs::views {

void DefaultPopupAnimationController::OnCreated() {
  _animator->AddListener("AnimationFinished", {this, &DefaultPopupAnimationController::OnAnimationFinished});
  _animator->SetEnabled(false);
}

std::shared_ptr<IPromise<>> DefaultPopupAnimationController::PlayState(AnimatorHash state) {
  _animator->Play(state);
  _animator->SetEnabled(true);
  _currentAnimation = Make<Promise<>>();
  return _currentAnimation;
}

// A listener of the finished animation may start the next one at once.
void DefaultPopupAnimationController::OnAnimationFinished() {
  // Emptied before Dispatch, so that a promise stored by a listener's own PlayState call is not
  // wiped afterwards. An event with nothing playing finds null and is ignored.
  const auto finished = std::exchange(_currentAnimation, nullptr);
  if (!finished) return;
  // Must precede Dispatch, or it would stop an animation that a listener has just started.
  _animator->SetEnabled(false);
  finished->Dispatch();
}

}  // namespace qs::views
