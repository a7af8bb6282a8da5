/*
 * Runs a view's transition as a coroutine over a list of steps. PlayIn and PlayOut choose the
 * steps and their order, Start turns a step into a promise, and Play awaits these one after the
 * other before it calls the completion.
 */
#include "client/gui/views/legacy_popup_transition.h"

#include "base/promise_bridge.h"
#include "client/core/errors/error_reporter.h"
#include "client/gui/views/transition_components.h"
#include "engine/scene/game_object.h"

template class qs::KnownComponent<qs::views::LegacyPopupTransition>;

namespace qs::views {

void LegacyPopupTransition::PlayIn(Action onComplete) { Spawn(Play({Step::Wait, Step::Show}, std::move(onComplete))); }

void LegacyPopupTransition::PlayOut(Action onComplete) { Spawn(Play({Step::Hide, Step::Wait}, std::move(onComplete))); }

// A step's promise may outlive the view, so each wait is cancelled when this component is destroyed.
Task<> LegacyPopupTransition::Play(std::vector<Step> steps, Action onComplete) {
  // Copied to a local before the first wait, because the component's members must not be touched
  // once it is destroyed.
  const CancellationToken destroyed = DestroyToken();
  for (const Step step : steps) {
    try {
      if (auto running = Start(step)) co_await ToTask(std::move(running), destroyed);
    } catch (...) {
      // After destruction an exception is not reported, since Report uses members of this
      // component.
      if (!destroyed.IsCancelled()) Report(std::current_exception());
    }
    // Ends without calling onComplete, as the view is gone.
    if (destroyed.IsCancelled()) co_return;
  }
  onComplete();
}

void LegacyPopupTransition::Report(const std::exception_ptr& failure) const {
  errors::Error error = errors::Error::GenericError().CloneWithException(failure);
  error.AddMetadata(0, Name());
  _errorReporter->ReportNewRelicHandledException(error, errors::ErrorSeverity::Silent);
}

std::shared_ptr<IPromise<>> LegacyPopupTransition::Start(Step step) const {
  if (step == Step::Wait) {
    // A missing component gives null, which Play skips without waiting.
    auto* waiting = Owner().Get<IAsyncTransition>();
    return waiting ? waiting->WaitForOperationToFinish() : nullptr;
  }
  auto* animated = Owner().Get<IAnimatedTransition>();
  if (!animated) return nullptr;
  return step == Step::Show ? animated->PlayShowAnimation() : animated->PlayHideAnimation();
}

}  // namespace qs::views
