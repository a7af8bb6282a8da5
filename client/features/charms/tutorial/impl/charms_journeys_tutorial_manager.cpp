#include "client/features/charms/tutorial/impl/charms_journeys_tutorial_manager.h"

#include <utility>

#include "api/journeys/records.h"
#include "client/features/charms/charms_analytics_model.h"
#include "client/features/charms/models/charms_model.h"
#include "client/features/charms/trade/shards_trade_model.h"
#include "client/features/tutorials/journeys_extensions.h"
#include "client/gui/views/payload.h"
#include "client/gui/views/quellstar_view_manager.h"
#include "client/gui/views/view_definitions.h"

namespace qs::charms {

using tutorials::TutorialEvent;
using views::ViewDefinitions;

void CharmsJourneysTutorialManager::Startup() {
  if (_charms.IsFeatureEnabled()) JourneysTutorialManagerBase::Startup();
}

std::vector<TutorialEvent> CharmsJourneysTutorialManager::TutorialEvents() const {
  return {TutorialEvent::CharmsWelcomePopup, TutorialEvent::CharmsSummonUnlock, TutorialEvent::CharmsDisplayOwned,
          TutorialEvent::CharmsSlotInteraction, TutorialEvent::CharmsBoostInMachine};
}

void CharmsJourneysTutorialManager::OpenExpectedTutorial() {
  const TutorialEvent event = CurrentTutorialEvent().Value();
  if (event == TutorialEvent::CharmsWelcomePopup) {
    const Action onClosed{this, &CharmsJourneysTutorialManager::OpenWelcomePopup};
    return _viewManager.OpenView(ViewDefinitions::CharmsHubInfoPopupView, {.Payload = views::Payload(onClosed)});
  }
  OpenJourneyView(ViewDefinitions::CharmsTutorialJourneyView, event);
}

void CharmsJourneysTutorialManager::OpenWelcomePopup() {
  auto rewards = tutorials::JourneysExtensions::GetCurrentStepRewards(CurrentJourney());
  if (!rewards) return;
  _viewManager.OpenView(ViewDefinitions::CharmsWelcomeTutorialPopup, {.Payload = views::Payload(*std::move(rewards))});
}

bool CharmsJourneysTutorialManager::ShouldOpenResumptionPopup() const {
  return IsTutorialStepActive(TutorialEvent::CharmsSlotInteraction) ||
         IsTutorialStepActive(TutorialEvent::CharmsBoostInMachine);
}

void CharmsJourneysTutorialManager::OpenResumptionPopup() {
  _viewManager.OpenView(ViewDefinitions::CharmsTutorialResumptionPopup);
}

void CharmsJourneysTutorialManager::ExecuteAfterAdvanceStep() { _trades.RefreshTradeActions().Ignore(); }

void CharmsJourneysTutorialManager::LogTutorialCompleted(const std::string& stepName) {
  if (CurrentJourney() && CurrentJourney()->Completed) _analytics.LogCharmsJourneysTutorialCompleted(stepName);
}

}  // namespace qs::charms
