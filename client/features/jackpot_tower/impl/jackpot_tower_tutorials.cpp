/*
 * Supplies the tower's own parts of two journey tutorials whose course the base class runs. Both
 * start only with the feature flag on and open the same view, told apart by the current tutorial
 * event. The interactive one also logs its opening, completion and skipping.
 */
#include "client/features/jackpot_tower/impl/jackpot_tower_tutorials.h"

#include "api/journeys/records.h"
#include "client/features/jackpot_tower/impl/jackpot_tower_analytics_model.h"
#include "client/features/jackpot_tower/impl/jackpot_tower_model.h"
#include "client/gui/views/view_definitions.h"

namespace qs::jackpot_tower {
namespace {

constexpr const char* kInteractive = "interactive";

}  // namespace

void JackpotTowerInfoJourneysTutorialManager::Startup() {
  // With the flag off the base class is not started, and the flag is not looked at again here.
  if (_tower.FeatureFlagEnabled()) JourneysTutorialManagerBase::Startup();
}
void JackpotTowerInfoJourneysTutorialManager::OpenExpectedTutorial() {
  OpenJourneyView(views::ViewDefinitions::JackpotTowerTutorialJourneyView, CurrentTutorialEvent().Value());
}

void JackpotTowerInteractiveJourneysTutorialManager::Startup() {
  if (_tower.FeatureFlagEnabled()) JourneysTutorialManagerBase::Startup();
}
void JackpotTowerInteractiveJourneysTutorialManager::OpenExpectedTutorial() {
  OpenJourneyView(views::ViewDefinitions::JackpotTowerTutorialJourneyView, CurrentTutorialEvent().Value());
  _analytics.LogTutorialOpened(kInteractive);
}
void JackpotTowerInteractiveJourneysTutorialManager::ExecuteAfterAdvanceStep() {
  // This runs after a step, not just the last one, so only a completed journey is logged as
  // closed. There may be no current journey at all.
  if (CurrentJourney() && CurrentJourney()->Completed) _analytics.LogTutorialClosed(kInteractive);
}
void JackpotTowerInteractiveJourneysTutorialManager::LogTutorialSkipped(int subStepIndex) {
  // The player may have skipped another tutorial.
  const auto step = tutorials::TutorialEvent::JackpotTowerInteractiveStep;
  if (CurrentTutorialEvent().Value() == step && IsTutorialStepActive(step)) _analytics.LogTutorialSkipped(subStepIndex);
}

}  // namespace qs::jackpot_tower
