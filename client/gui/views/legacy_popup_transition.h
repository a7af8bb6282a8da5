#pragma once

#include <exception>
#include <memory>
#include <vector>

#include "base/promise.h"
#include "base/task.h"
#include "client/gui/views/behaviour_factory.h"
#include "client/gui/views/view_transition.h"

namespace qs::errors {
class IErrorReporter;
}

namespace qs::views {

// Plays a view in and out with the optional transition components on the same object. The view shows after the
// IAsyncTransition and hides before it. A step that fails counts as done, because a view that cannot close would block
// the client.
class LegacyPopupTransition final : public AbstractViewTransition {
 public:
  void PlayIn(Action onComplete) override;
  void PlayOut(Action onComplete) override;

 private:
  enum class Step { Wait, Show, Hide };

  Task<> Play(std::vector<Step> steps, Action onComplete);
  // Returns null if the step's component is missing.
  std::shared_ptr<IPromise<>> Start(Step step) const;
  void Report(const std::exception_ptr& failure) const;

  Injected<errors::IErrorReporter> _errorReporter;
};

}  // namespace qs::views
