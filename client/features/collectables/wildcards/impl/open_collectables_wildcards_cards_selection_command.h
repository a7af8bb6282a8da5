/*
 * Opens the wildcard selection screen and defines the payload that tells its presenter whether to
 * fetch before showing. The flag is true when the caller asks for a refresh or some wildcard has
 * the box number 0.
 */
#pragma once

#include "base/container.h"
#include "client/features/collectables/open_collectables_wildcards_cards_selection_command.h"

namespace qs::views {
class IQuellstarViewManager;
}

namespace qs::collectables {

class IWildcardsModel;

struct CollectablesCardSelectionPayload {
  bool ShouldFetchLatestCards = false;
};

class OpenCollectablesWildcardsCardsSelectionCommand final : public Object,
                                                             public IOpenCollectablesWildcardsCardsSelectionCommand {
 public:
  void Execute(bool shouldRefresh) override;

 private:
  IWildcardsModel& _wildcards = Inject<IWildcardsModel>();
  views::IQuellstarViewManager& _viewManager = Inject<views::IQuellstarViewManager>();
};

}  // namespace qs::collectables
