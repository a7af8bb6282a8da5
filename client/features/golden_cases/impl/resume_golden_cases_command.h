/*
 * Declares the injected command that loads the assets and opens the resumption popup, and answers
 * with a bool whether it got that far.
 */
#pragma once

#include "client/core/app/disposable_command.h"
#include "client/features/golden_cases/resume_golden_cases_command.h"

namespace qs::errors {
class IErrorReporter;
}
namespace qs::views {
class IInteractionManager;
class IQuellstarViewManager;
}  // namespace qs::views

namespace qs::golden_cases {

class GoldenCasesModel;

class ResumeGoldenCasesCommand final : public app::DisposableCommand, public IResumeGoldenCasesCommand {
 public:
  Task<bool> Execute() override;

 private:
  // The four references are bound during construction and can't be rebound, so Execute uses them
  // without null checks.
  GoldenCasesModel& _model = Inject<GoldenCasesModel>();
  errors::IErrorReporter& _errors = Inject<errors::IErrorReporter>();
  views::IInteractionManager& _interactions = Inject<views::IInteractionManager>();
  views::IQuellstarViewManager& _viewManager = Inject<views::IQuellstarViewManager>();
};

}  // namespace qs::golden_cases
