/*
 * Loads the assets under a loading process, then opens the resumption popup; a disabled feature, a
 * cancellation and a failure on the way each end in false.
 */
#include "client/features/golden_cases/impl/resume_golden_cases_command.h"

#include <utility>

#include "client/core/errors/error_catalogue.h"
#include "client/core/errors/error_reporter.h"
#include "client/features/golden_cases/impl/golden_cases_model.h"
#include "client/gui/views/loading_process.h"
#include "client/gui/views/quellstar_view_manager.h"
#include "client/gui/views/view_definitions.h"

namespace qs::golden_cases {

using errors::GoldenCasesError;

Task<bool> ResumeGoldenCasesCommand::Execute() {
  if (!_model.IsFeatureEnabled()) co_return false;
  const CancellationToken token = Token();
  // Declared outside the try, so it lasts through the catch block too.
  const views::LoadingProcess loading(_interactions, false);
  try {
    co_await _model.LoadAssets(token);
    // The load may return normally although the token was cancelled meanwhile; then no popup may
    // open.
    token.ThrowIfCancelled();
    _viewManager.OpenView(views::ViewDefinitions::GoldenCasesResumptionPopupView);
    co_return true;
  } catch (...) {
    // A cancellation lands here as well, and is no error to report.
    if (!token.IsCancelled()) {
      _errors.ReportNewRelicHandledException(
          GoldenCasesError::ResumeGoldenCasesError().CloneWithException(std::current_exception()),
          errors::ErrorSeverity::Silent);
    }
    co_return false;
  }
}

}  // namespace qs::golden_cases
