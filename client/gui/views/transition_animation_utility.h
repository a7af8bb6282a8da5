#pragma once

#include <memory>

#include "base/promise.h"
#include "client/core/utils/animator_property.h"
#include "engine/motion/animator.h"

namespace qs::views {

// Drives the animator of a view one transition at a time: starts it, and answers when the animator raises the event
// that tells its end.
//
//   _transitions->SetTrigger("TransitionIn", "TransitionInFinished")->Then({this, &CasesView::OnShown});
//
// Throws InvalidOperationException when asked for another one meanwhile; nothing else happens then.
class TransitionAnimationUtility final : public Object {
 public:
  explicit TransitionAnimationUtility(Animator& viewAnimator) : _viewAnimator(&viewAnimator) {}

  std::shared_ptr<IPromise<>> Play(AnimatorHash state, const utils::AnimatorProperty& transitionComplete);
  std::shared_ptr<IPromise<>> SetTrigger(AnimatorHash trigger, const utils::AnimatorProperty& transitionComplete);
  std::shared_ptr<IPromise<>> SetBool(AnimatorHash parameter, const utils::AnimatorProperty& transitionComplete,
                                      bool status);
  // For a transition that somebody else starts.
  std::shared_ptr<IPromise<>> AwaitTransitionComplete(const utils::AnimatorProperty& transitionComplete);

  bool IsActive() const { return _transition != nullptr; }
  // Nobody hears of the running transition any more.
  void Dispose();

 private:
  void OnTransitionComplete();
  std::shared_ptr<Promise<>> StopListening();

  Handle<Animator> _viewAnimator;
  std::shared_ptr<Promise<>> _transition;
  AnimatorHash _completeEvent;
};

}  // namespace qs::views
