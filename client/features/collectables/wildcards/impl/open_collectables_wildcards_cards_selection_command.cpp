#include "client/features/collectables/wildcards/impl/open_collectables_wildcards_cards_selection_command.h"

#include <algorithm>

#include "api/collectables/records.h"
#include "client/features/collectables/wildcards_model.h"
#include "client/gui/views/payload.h"
#include "client/gui/views/quellstar_view_manager.h"
#include "client/gui/views/view_definitions.h"

namespace qs::collectables {

void OpenCollectablesWildcardsCardsSelectionCommand::Execute(bool shouldRefresh) {
  // The backend's next response names the box of a wildcard that was just won. Without it, the wildcard can't be spent.
  const bool isBoxUnknown =
      std::ranges::any_of(_wildcards.Wildcards(), [](const auto& wildcard) { return wildcard->BoxId == 0; });
  _viewManager.OpenView(
      views::ViewDefinitions::CollectablesWildcardsCardsSelectionView,
      {.Payload =
           views::Payload(CollectablesCardSelectionPayload{.ShouldFetchLatestCards = shouldRefresh || isBoxUnknown})});
}

}  // namespace qs::collectables
