/*
 * Decides when the charms tutorial may start and which view each of its steps opens, while the
 * base class keeps the journey itself. TryStartTutorial() first asks CanTakeStep(), which reads
 * the offers, the selected charm and the server's time. The welcome consists of two popups, the
 * second opened by a callback when the first closes. The steps in a game are covered by the
 * resumption popup.
 */
#include "client/features/charms/tutorial/impl/charms_journeys_tutorial_manager.h"

#include <algorithm>
#include <utility>

#include "api/journeys/records.h"
#include "client/core/app/server_time_provider.h"
#include "client/core/utils/timing/time.h"
#include "client/features/charms/charms_analytics_model.h"
#include "client/features/charms/models/charms_model.h"
#include "client/features/charms/models/charms_selected_model.h"
#include "client/features/charms/trade/shards_trade_model.h"
#include "client/features/tutorials/journeys_extensions.h"
#include "client/gui/views/payload.h"
#include "client/gui/views/quellstar_view_manager.h"
#include "client/gui/views/view_definitions.h"

namespace qs::charms {

using tutorials::TutorialEvent;
using views::ViewDefinitions;

// With the feature off, the base class is not started, so the tutorial neither starts nor resumes.
void CharmsJourneysTutorialManager::Startup() {
  if (_charms.IsFeatureEnabled()) JourneysTutorialManagerBase::Startup();
}

// The order is that of the journey's steps, from position 0 to 4. Changing it would pair steps
// with the wrong events.
std::vector<TutorialEvent> CharmsJourneysTutorialManager::TutorialEvents() const {
  return {TutorialEvent::CharmsWelcomePopup, TutorialEvent::CharmsSummonUnlock, TutorialEvent::CharmsDisplayOwned,
          TutorialEvent::CharmsSlotInteraction, TutorialEvent::CharmsBoostInMachine};
}

bool CharmsJourneysTutorialManager::TryStartTutorial(const std::vector<TutorialEvent>& acceptable) {
  return CanTakeStep() && JourneysTutorialManagerBase::TryStartTutorial(acceptable);
}

// In the hub, the tutorial leaves only the way to the summons, or to the selected charm and its "Play" button. So a
// step waits until the player can take it.
bool CharmsJourneysTutorialManager::CanTakeStep() const {
  // One affordable summon for normal shards is enough; special shards don't help. With a price of
  // 100, a player with 99 waits. While no offers have arrived, any_of() is false and the step
  // waits too.
  if (IsTutorialStepActive(TutorialEvent::CharmsSummonUnlock)) {
    return std::ranges::any_of(_trades.TradeActions(), [this](const TradeActionData& each) {
      return each.ShardType == CharmsShardType::Normal && _trades.CanPerformTradeAction(each.Id);
    });
  }
  if (!IsTutorialStepActive(TutorialEvent::CharmsDisplayOwned)) return true;
  // No selected charm counts as not ready. The cooldown is measured by the server's clock, not the
  // device's.
  const auto charm = _selected.SelectedCharm().Value();
  return charm && charm->IsOwned() && charm->CurrentUses() > 0 &&
         !charm->IsCooldownState(_serverTime.Time().Now(), false);
}

void CharmsJourneysTutorialManager::OpenExpectedTutorial() {
  const TutorialEvent event = CurrentTutorialEvent().Value();
  if (event == TutorialEvent::CharmsWelcomePopup) {
    // The payload carries the callback, so the reward popup follows only once the player has
    // closed the explanation.
    const Action onClosed{this, &CharmsJourneysTutorialManager::OpenWelcomePopup};
    return _viewManager.OpenView(ViewDefinitions::CharmsHubInfoPopupView, {.Payload = views::Payload(onClosed)});
  }
  OpenJourneyView(ViewDefinitions::CharmsTutorialJourneyView, event);
}

void CharmsJourneysTutorialManager::OpenWelcomePopup() {
  // Read when the first popup closes, from the journey as it is then. A step without rewards opens
  // no second popup.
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

// CanTakeStep() depends on the offers, so they are fetched anew after a step. Nothing waits for
// the outcome.
void CharmsJourneysTutorialManager::ExecuteAfterAdvanceStep() { _trades.RefreshTradeActions().Ignore(); }

void CharmsJourneysTutorialManager::LogTutorialCompleted(const std::string& stepName) {
  // Steps that leave the journey unfinished log nothing here.
  if (CurrentJourney() && CurrentJourney()->Completed) _analytics.LogCharmsJourneysTutorialCompleted(stepName);
}

}  // namespace qs::charms
