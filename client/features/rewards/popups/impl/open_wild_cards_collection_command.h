/*
 * Implements the wild cards command on top of a view manager and two models, which it gets by
 * injection while it is being constructed; they are held as references, so they must outlive the
 * command.
 */
#pragma once

#include "base/container.h"
#include "client/features/rewards/popups/open_wild_cards_collection_command.h"

namespace qs::collectables {
// A forward declaration is enough for a reference member.
class ICollectablesModel;
class IWildcardsModel;
}  // namespace qs::collectables
namespace qs::views {
class IQuellstarViewManager;
}

namespace qs::rewards {

class OpenWildCardsCollectionCommand final : public Object, public IOpenWildCardsCollectionCommand {
 public:
  void Execute(collectables::WildCardsCongratsPayload payload) override;

 private:
  views::IQuellstarViewManager& _viewManager = Inject<views::IQuellstarViewManager>();
  collectables::IWildcardsModel& _wildcards = Inject<collectables::IWildcardsModel>();
  collectables::ICollectablesModel& _collectables = Inject<collectables::ICollectablesModel>();
};

}  // namespace qs::rewards
