/*
 * Takes the lobby's turn while a paid stage or an unclaimed prize is pending, and runs one
 * resumption at a time.
 */
#include "client/features/golden_cases/impl/golden_cases_resumption_handler.h"

#include "client/features/golden_cases/impl/golden_cases_model.h"
#include "client/features/golden_cases/resume_golden_cases_command.h"

namespace qs::golden_cases {

GoldenCasesResumptionHandler::GoldenCasesResumptionHandler() : _isLeftOut(_model.TakeLeftOutVisit()) {}

bool GoldenCasesResumptionHandler::TryExecuteAction() {
  if (!_model.ResumptionPending() || _isLeftOut) return false;
  if (!_isResuming) Spawn(Resume());
  return true;
}

Task<> GoldenCasesResumptionHandler::Resume() {
  _isResuming = true;
  // A resumption that returns false leaves this handler out from now on, so the lobby doesn't
  // retry endlessly.
  _isLeftOut = !co_await _resume.Execute();
  _isResuming = false;
}

}  // namespace qs::golden_cases
