#include "client/features/collectables/wildcards/impl/open_collectables_wildcards_cards_selection_command.h"

#include "client/gui/views/payload.h"
#include "client/gui/views/quellstar_view_manager.h"
#include "client/gui/views/view_definitions.h"

namespace qs::collectables {

void OpenCollectablesWildcardsCardsSelectionCommand::Execute(bool shouldRefresh) {
  _viewManager.OpenView(
      views::ViewDefinitions::CollectablesWildcardsCardsSelectionView,
      {.Payload = views::Payload(CollectablesCardSelectionPayload{.ShouldFetchLatestCards = shouldRefresh})});
}

}  // namespace qs::collectables
