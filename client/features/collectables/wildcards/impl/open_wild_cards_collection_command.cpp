/*
 * Opens the congratulation popup if wildcards are enabled. With the feature off it returns before
 * anything is refreshed or opened, so the payload's callback isn't run either.
 */
#include "client/features/collectables/wildcards/impl/open_wild_cards_collection_command.h"

#include "client/features/collectables/collectables_model.h"
#include "client/features/collectables/wildcards_model.h"
#include "client/gui/views/payload.h"
#include "client/gui/views/quellstar_view_manager.h"
#include "client/gui/views/view_definitions.h"

namespace qs::collectables {

void OpenWildCardsCollectionCommand::Execute(WildCardsCongratsPayload payload) {
  if (!_wildcards.IsFeatureEnabled()) return;
  // The refresh isn't awaited, so the popup opens without waiting for the cards.
  if (payload.RefreshCollectables) Spawn(_collectables.Refresh());
  _viewManager.OpenView(views::ViewDefinitions::CollectablesWildcardCongratulationsPopup,
                        {.Payload = views::Payload(std::move(payload))});
}

}  // namespace qs::collectables
