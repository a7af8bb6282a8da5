/*
 * Turns an animator's end event into a promise. The three starting methods first subscribe through
 * AwaitTransitionComplete() and then drive the animator. The event leads to
 * OnTransitionComplete(), which unsubscribes and fulfils the promise. A non-null _transition marks
 * the one running transition.
 */
#include "client/gui/views/transition_animation_utility.h"

#include <utility>

namespace qs::views {

using utils::AnimatorProperty;

std::shared_ptr<IPromise<>> TransitionAnimationUtility::Play(AnimatorHash state,
                                                             const AnimatorProperty& transitionComplete) {
  // Subscribes first, so an end event raised during Play() isn't missed, and a throw for a busy
  // animator comes before it is touched.
  auto transition = AwaitTransitionComplete(transitionComplete);
  _viewAnimator->Play(state);
  return transition;
}

std::shared_ptr<IPromise<>> TransitionAnimationUtility::SetTrigger(AnimatorHash trigger,
                                                                   const AnimatorProperty& transitionComplete) {
  auto transition = AwaitTransitionComplete(transitionComplete);
  _viewAnimator->SetTrigger(trigger);
  return transition;
}

std::shared_ptr<IPromise<>> TransitionAnimationUtility::SetBool(AnimatorHash parameter,
                                                                const AnimatorProperty& transitionComplete,
                                                                bool status) {
  auto transition = AwaitTransitionComplete(transitionComplete);
  _viewAnimator->SetBool(parameter, status);
  return transition;
}

std::shared_ptr<IPromise<>> TransitionAnimationUtility::AwaitTransitionComplete(
    const AnimatorProperty& transitionComplete) {
  Animator& animator = *_viewAnimator;
  if (_transition) {
    throw InvalidOperationException(animator.Name() + " got oversubscribed! " + transitionComplete.ToString());
  }
  _transition = Make<Promise<>>();
  // Kept so that StopListening() removes the listener from the same event it was added to.
  _completeEvent = transitionComplete;
  animator.AddListener(_completeEvent, {this, &TransitionAnimationUtility::OnTransitionComplete});
  return _transition;
}

std::shared_ptr<Promise<>> TransitionAnimationUtility::StopListening() {
  // The handle may have become empty; the promise must still be released then.
  if (_viewAnimator) {
    _viewAnimator->RemoveListener(_completeEvent, {this, &TransitionAnimationUtility::OnTransitionComplete});
  }
  // Clears the member before the caller dispatches, so a listener can start the next transition
  // without hitting the busy check.
  return std::exchange(_transition, nullptr);
}

void TransitionAnimationUtility::OnTransitionComplete() {
  // Nothing is dispatched when no transition is running.
  if (const auto complete = StopListening()) complete->Dispatch();
}

void TransitionAnimationUtility::Dispose() {
  // Callers may still hold the promise, so its listeners are dropped as well.
  if (const auto dropped = StopListening()) dropped->RemoveAllListeners();
}

}  // namespace qs::views
