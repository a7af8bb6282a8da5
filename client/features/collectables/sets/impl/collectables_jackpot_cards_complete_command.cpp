/*
 * Opens the view that pays the jackpot reward and hands it the set as payload, but only if there
 * is a set and its reward can be claimed; otherwise it logs and opens nothing, so callers need no
 * check of their own.
 */
#include "client/features/collectables/sets/impl/collectables_jackpot_cards_complete_command.h"

#include <utility>

#include "base/log/log.h"
#include "client/features/collectables/collectables_extensions.h"
#include "client/gui/views/payload.h"
#include "client/gui/views/quellstar_view_manager.h"
#include "client/gui/views/view_definitions.h"

namespace qs::collectables {

void CollectablesJackpotCardsCompleteCommand::Execute(std::shared_ptr<Set> jackpotSet) {
  if (!jackpotSet || !CollectablesExtensions::CanJackpotRewardBeClaimed(*jackpotSet)) {
    return Log::Info(this, "Unable to show CollectablesJackpotCardsComplete due to invalid Set provided.");
  }
  _viewManager.OpenView(views::ViewDefinitions::CollectablesJackpotCardsCompleteView,
                        {.Payload = views::Payload(std::move(jackpotSet))});
}

}  // namespace qs::collectables
