/*
 * Declares the command that shows the congratulation popup for new wildcards. The payload is taken
 * by value, because Execute moves it on into the view's payload, together with the closing
 * callback.
 */
#pragma once

#include "base/container.h"
#include "client/features/collectables/open_wild_cards_collection_command.h"

namespace qs::views {
class IQuellstarViewManager;
}

namespace qs::collectables {

class ICollectablesModel;
class IWildcardsModel;

class OpenWildCardsCollectionCommand final : public Object, public IOpenWildCardsCollectionCommand {
 public:
  void Execute(WildCardsCongratsPayload payload) override;

 private:
  views::IQuellstarViewManager& _viewManager = Inject<views::IQuellstarViewManager>();
  IWildcardsModel& _wildcards = Inject<IWildcardsModel>();
  ICollectablesModel& _collectables = Inject<ICollectablesModel>();
};

}  // namespace qs::collectables
