/*
 * Runs the tutorial of the daily spin as a journey. The daily spin model's events drive it:
 * availability starts it, and the odds of the supreme wheel arrive as a configuration that is kept
 * until asked for. ShowDailyTutorialIfIsFirstTime picks the view and shows the step.
 */
#include "client/features/daily_spin/impl/daily_supreme_spin_tutorial.h"

#include "client/features/daily_spin/daily_supreme_spin_model.h"
#include "client/features/zarnel/extra_tiers_v2_model.h"
#include "client/gui/views/view_definitions.h"

namespace qs::daily_spin {

using views::ViewDefinitions;

DailySupremeSpinTutorial::DailySupremeSpinTutorial() : JourneysTutorial("daily_supreme_spin") {
  _dailySpin.DailySpinAvailableUpdated += {this, &DailySupremeSpinTutorial::OnDailySpinAvailableUpdated};
  _dailySpin.SupremeSpinTutorialUpdated += {this, &DailySupremeSpinTutorial::OnSupremeSpinTutorialUpdated};
}

void DailySupremeSpinTutorial::Reset() {
  JourneysTutorial::Reset();
  ShowTutorial = false;
  _configuration.reset();
}

void DailySupremeSpinTutorial::OnDailySpinAvailableUpdated(bool isAvailable) {
  // Starts on the change to available only; a repeated true does nothing, and a false in between
  // allows another start.
  if (isAvailable && !ShowTutorial) Startup();
  ShowTutorial = isAvailable;
}

void DailySupremeSpinTutorial::OnSupremeSpinTutorialUpdated(const SupremeSpinTutorialConfiguration& configuration) {
  _configuration = configuration;
}

void DailySupremeSpinTutorial::ShowDailyTutorialIfIsFirstTime() {
  if (!ShouldShowNoFlagTutorial() || StepIndex() != SpinTutorialIndex) return;
  TutorialViewDefinitions = {_extraTiers.IsFeatureEnabled() ? ViewDefinitions::DailySupremeSpinTutorialSpinTier
                                                            : ViewDefinitions::DailySupremeSpinTutorialSpin};
  ShowTutorialStep();
}

std::optional<tutorials::JourneysTutorialViewModel> DailySupremeSpinTutorial::TryGetPayloadOfCurrentStep(
    const Rewards&) const {
  if (StepIndex() != SpinTutorialIndex) return std::nullopt;
  // Tells the popup that it was opened by the journey and not by the player.
  return tutorials::JourneysTutorialViewModel{.IsTutorialTriggered = true};
}

}  // namespace qs::daily_spin
