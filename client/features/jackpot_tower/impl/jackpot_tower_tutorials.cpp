#include "client/features/jackpot_tower/impl/jackpot_tower_tutorials.h"

#include <memory>

#include "api/journeys/records.h"
#include "client/features/jackpot_tower/impl/jackpot_tower_analytics_model.h"
#include "client/features/jackpot_tower/impl/jackpot_tower_model.h"
#include "client/features/tutorials/journey_tutorial_payload.h"
#include "client/gui/views/payload.h"
#include "client/gui/views/quellstar_view_manager.h"
#include "client/gui/views/view_definitions.h"

namespace qs::jackpot_tower {
namespace {

constexpr const char* kInteractive = "interactive";

void OpenJourneyView(views::IQuellstarViewManager& viewManager, tutorials::IJourneysTutorialManagerBase& tutorial) {
  viewManager.OpenView(views::ViewDefinitions::JackpotTowerTutorialJourneyView,
                       {.Payload = views::Payload(
                            std::make_shared<const tutorials::JourneyTutorialPayload>(tutorials::JourneyTutorialPayload{
                                tutorial.TutorialJourneyName(), tutorial.CurrentTutorialEvent().Value()}))});
}

}  // namespace

void JackpotTowerInfoJourneysTutorialManager::Startup() {
  if (_tower.FeatureFlagEnabled()) JourneysTutorialManagerBase::Startup();
}
void JackpotTowerInfoJourneysTutorialManager::OpenExpectedTutorial() { OpenJourneyView(_viewManager, *this); }

void JackpotTowerInteractiveJourneysTutorialManager::Startup() {
  if (_tower.FeatureFlagEnabled()) JourneysTutorialManagerBase::Startup();
}
void JackpotTowerInteractiveJourneysTutorialManager::OpenExpectedTutorial() {
  OpenJourneyView(_viewManager, *this);
  _analytics.LogTutorialOpened(kInteractive);
}
void JackpotTowerInteractiveJourneysTutorialManager::ExecuteAfterAdvanceStep() {
  if (CurrentJourney() && CurrentJourney()->Completed) _analytics.LogTutorialClosed(kInteractive);
}
void JackpotTowerInteractiveJourneysTutorialManager::LogTutorialSkipped(int subStepIndex) {
  // The player may have skipped another tutorial.
  const auto step = tutorials::TutorialEvent::JackpotTowerInteractiveStep;
  if (CurrentTutorialEvent().Value() == step && IsTutorialStepActive(step)) _analytics.LogTutorialSkipped(subStepIndex);
}

}  // namespace qs::jackpot_tower
