/*
 * Takes the selected card as payload, and describes its set to the view when it is initialized.
 * The view's events come back to the private handlers, which use the store, the prestige facade
 * and the two commands.
 */
#pragma once

#include <memory>
#include <string>

#include "client/features/collectables/cards/collectables_sub_state_presenter.h"
#include "client/features/collectables/reveal/ui/collectables_items_detail_view.h"
#include "client/gui/views/payload.h"

namespace qs::app {
class IPersistentStoreModel;
}

namespace qs::collectables {

class Album;
class CollectablesPrestigeFacade;
class ICollectablesModel;
class IOpenCollectablesCommand;
class IOpenCollectablesPrestigeOnBoardingCommand;

// Remembers on this device which new levels the player has seen, and leads him to the Prestige set.
class CollectablesItemsDetailPresenter final : public CollectablesSubStatePresenter<CollectablesItemsDetailView>,
                                               public views::IPayloadReceiver<std::shared_ptr<Item>> {
 public:
  // Must be called before Initialize, because Describe reads the item's id without a null check.
  void SetPayload(std::shared_ptr<Item> selectedItem) override { _selectedItem = std::move(selectedItem); }
  void Initialize() override;

 private:
  CollectablesItemsDetailViewConfiguration Describe(const Album& album) const;
  // True from level 1 on, as long as the store lacks the key for the item's present level, set and
  // state.
  bool ShouldShowItemUpgrade(const Item& item, const Album& album) const;
  void MarkItemUpgradeAsSeen(const Item& item);
  void InviteToPrestige();
  // Runs as the callback of the invitation, and true means that the player has moved up.
  void OnPrestigeAnswer(bool hasMovedUp);

  app::IPersistentStoreModel& _store = Inject<app::IPersistentStoreModel>();
  CollectablesPrestigeFacade& _prestige = Inject<CollectablesPrestigeFacade>();
  ICollectablesModel& _collectables = Inject<ICollectablesModel>();
  IOpenCollectablesCommand& _openCollectables = Inject<IOpenCollectablesCommand>();
  IOpenCollectablesPrestigeOnBoardingCommand& _inviteToPrestige = Inject<IOpenCollectablesPrestigeOnBoardingCommand>();
  std::shared_ptr<Item> _selectedItem;
  std::shared_ptr<Album> _album;  // null without a season
};

}  // namespace qs::collectables
