/*
 * Splits one public call into an asynchronous Load, which a token can cancel, and a synchronous
 * Open, with the models and view services injected as references when the command is constructed.
 */
#pragma once

#include "base/cancellation.h"
#include "base/task.h"
#include "client/core/app/disposable_command.h"
#include "client/features/golden_cases/impl/golden_cases_payload.h"
#include "client/features/golden_cases/open_golden_cases_command.h"

namespace qs::errors {
class IErrorReporter;
}
namespace qs::views {
class IInteractionManager;
class IQuellstarViewManager;
}  // namespace qs::views

namespace qs::golden_cases {

class GoldenCasesAnalyticsModel;
class GoldenCasesModel;
class GoldenCasesStoreModel;

class OpenGoldenCasesCommand final : public app::DisposableCommand, public IOpenGoldenCasesCommand {
 public:
  // Taking the string by value lets a coroutine keep its own copy across suspensions, where a
  // reference could outlive the caller's string.
  Task<> Execute(std::string location) override;

 private:
  Task<> Load(CancellationToken token);
  // Returns no task, so the reference has to hold only for the call.
  void Open(const std::string& location);
  GoldenCasesResumptionState ResumptionState() const;

  GoldenCasesModel& _model = Inject<GoldenCasesModel>();
  GoldenCasesStoreModel& _store = Inject<GoldenCasesStoreModel>();
  GoldenCasesAnalyticsModel& _analytics = Inject<GoldenCasesAnalyticsModel>();
  errors::IErrorReporter& _errors = Inject<errors::IErrorReporter>();
  views::IInteractionManager& _interactions = Inject<views::IInteractionManager>();
  views::IQuellstarViewManager& _viewManager = Inject<views::IQuellstarViewManager>();
};

}  // namespace qs::golden_cases
