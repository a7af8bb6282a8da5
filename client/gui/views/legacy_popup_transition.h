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

// Leads a view in and out by the transition components beside it, of which each may be missing: the view shows once
// the IAsyncTransition is done, and hides before it. A step that fails counts as done, since a view that cannot close
// would block the client.
class LegacyPopupTransition final : public AbstractViewTransition {
 public:
  void PlayIn(Action onComplete) override;
  void PlayOut(Action onComplete) override;

 private:
  enum class Step { Wait, Show, Hide };

  Task<> Play(std::vector<Step> steps, Action onComplete);
  // None where the component is missing.
  std::shared_ptr<IPromise<>> Start(Step step) const;
  void Report(const std::exception_ptr& failure) const;

  Injected<errors::IErrorReporter> _errorReporter;
};

}  // namespace qs::views
