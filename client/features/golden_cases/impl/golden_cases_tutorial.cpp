/*
 * Ties the tutorial to the info popup and supplies a payload only while the introduction is the
 * current step; at another step index there is nothing to show.
 */
#include "client/features/golden_cases/impl/golden_cases_tutorial.h"

#include "client/gui/views/view_definitions.h"

namespace qs::golden_cases {

GoldenCasesTutorial::GoldenCasesTutorial() : JourneysTutorial("golden_case") {
  TutorialViewDefinitions = {views::ViewDefinitions::GoldenCasesInfoPopup};
}

std::optional<tutorials::JourneysTutorialViewModel> GoldenCasesTutorial::TryGetPayloadOfCurrentStep(
    const Rewards&) const {
  if (StepIndex() != TutorialIntroduction) return {};
  return tutorials::JourneysTutorialViewModel{.IsTutorialTriggered = true};
}

}  // namespace qs::golden_cases
