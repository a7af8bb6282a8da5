/*
 * Turns a press of the popup's button into the command that opens the golden cases, disabling the
 * button first so that a second press cannot start it again.
 */
#include "client/features/golden_cases/ui/golden_cases_resumption_popup.h"

#include "client/features/golden_cases/open_golden_cases_command.h"

namespace qs::golden_cases {

void GoldenCasesResumptionPopupPresenter::Initialize() {
  View().ProceedButton->Clicked += {this, &GoldenCasesResumptionPopupPresenter::OpenGoldenCases};
}

void GoldenCasesResumptionPopupPresenter::OpenGoldenCases() {
  View().ProceedButton->Interactable = false;
  CloseView();
  Spawn(_open.Execute(""));
}

}  // namespace qs::golden_cases
