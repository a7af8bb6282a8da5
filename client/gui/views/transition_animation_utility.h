#pragma once

#include <memory>

#include "base/promise.h"
#include "client/core/utils/animator_property.h"
#include "engine/motion/animator.h"

namespace qs::views {

// Runs one transition at a time on a view's animator. The returned promise is fulfilled when the animator raises the
// transition's end event.
//
//   _transitions->SetTrigger("TransitionIn", "TransitionInFinished")->Then({this, &CasesView::OnShown});
//
// Starting a transition while another is running throws InvalidOperationException and changes nothing.
class TransitionAnimationUtility final : public Object {
 public:
  explicit TransitionAnimationUtility(Animator& viewAnimator) : _viewAnimator(&viewAnimator) {}

  std::shared_ptr<IPromise<>> Play(AnimatorHash state, const utils::AnimatorProperty& transitionComplete);
  std::shared_ptr<IPromise<>> SetTrigger(AnimatorHash trigger, const utils::AnimatorProperty& transitionComplete);
  std::shared_ptr<IPromise<>> SetBool(AnimatorHash parameter, const utils::AnimatorProperty& transitionComplete,
                                      bool status);
  // For a transition that other code starts.
  std::shared_ptr<IPromise<>> AwaitTransitionComplete(const utils::AnimatorProperty& transitionComplete);

  bool IsActive() const { return _transition != nullptr; }
  // Stops listening; the running transition's promise never completes.
  void Dispose();

 private:
  void OnTransitionComplete();
  std::shared_ptr<Promise<>> StopListening();

  Handle<Animator> _viewAnimator;
  std::shared_ptr<Promise<>> _transition;
  AnimatorHash _completeEvent;
};

}  // namespace qs::views
