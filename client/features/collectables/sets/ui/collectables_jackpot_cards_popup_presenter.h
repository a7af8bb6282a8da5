#pragma once

#include "client/features/collectables/cards/collectables_sub_state_presenter.h"
#include "client/features/collectables/sets/ui/collectables_jackpot_cards_popup_view.h"

namespace qs::app {
class IPersistentStoreModel;
}

namespace qs::collectables {

class ICollectablesModel;

// Shows the jackpot set. A letter that was won is highlighted until the player has seen it here.
class CollectablesJackpotCardsPopupPresenter final
    : public CollectablesSubStatePresenter<CollectablesJackpotCardsPopupView> {
 public:
  void Initialize() override;

 private:
  void SetItemUpgradeSeen(const Item& letter);

  ICollectablesModel& _collectables = Inject<ICollectablesModel>();
  app::IPersistentStoreModel& _store = Inject<app::IPersistentStoreModel>();
};

}  // namespace qs::collectables
