/*
 * Runs the tutorial journey about wildcards, provided the wildcard feature is enabled. For the
 * first event it puts the wildcards of the current step into the rewards model and opens the
 * congratulations popup; the journey view follows when that popup is shown. The other events open
 * the tutorial view directly.
 */
#include "client/features/collectables/impl/wild_card_journeys_tutorial_manager.h"

#include "base/log/log.h"
#include "client/features/collectables/collectables_wild_cards_rewards_model.h"
#include "client/features/collectables/wildcards_model.h"
#include "client/features/rewards/collectable_boxes.h"
#include "client/features/tutorials/journeys_extensions.h"
#include "client/gui/views/payload.h"
#include "client/gui/views/quellstar_view_manager.h"
#include "client/gui/views/view_definitions.h"

namespace qs::collectables {

using tutorials::TutorialEvent;
using views::ViewDefinitions;

void WildCardJourneysTutorialManager::Reset() {
  JourneysTutorialManagerBase::Reset();
  // Lets the journey add its rewards again after a reset.
  _areRewardsAdded = false;
}

void WildCardJourneysTutorialManager::Startup() {
  if (_wildcards.IsFeatureEnabled()) JourneysTutorialManagerBase::Startup();
}

std::vector<TutorialEvent> WildCardJourneysTutorialManager::TutorialEvents() const {
  return {TutorialEvent::WildCardObtained, TutorialEvent::WildCardTooltip, TutorialEvent::WildCardInfo};
}

void WildCardJourneysTutorialManager::OpenExpectedTutorial() {
  if (CurrentTutorialEvent().Value() == TutorialEvent::WildCardObtained) return ShowObtainedWildCards();
  OpenJourneyView(ViewDefinitions::CollectablesWildCardsTutorialJourneyView, CurrentTutorialEvent().Value());
}

void WildCardJourneysTutorialManager::ShowObtainedWildCards() {
  // The popup can be opened more than once for the same step, but the rewards are added the first
  // time.
  if (!_areRewardsAdded) {
    const auto rewards = tutorials::JourneysExtensions::GetCurrentStepRewards(CurrentJourney());
    // Without rewards no popup opens, and the flag stays false, so a later call tries again.
    if (!rewards) return;
    _rewards.AddCollectedWildCardRewards(rewards::CollectableBoxes::GetWildCardsFromRewards(*rewards));
    _areRewardsAdded = true;
  }
  _viewManager.OpenView(ViewDefinitions::CollectablesWildcardCongratulationsPopup,
                        {.OnViewShown = {this, &WildCardJourneysTutorialManager::ShowJourneyView}});
}

}  // namespace qs::collectables
