/*
 * Turns the upgradable items into revealed cards of the current album and hands them to the view.
 */
#include "client/features/collectables/reveal/ui/collectables_item_level_upgrade_summary_presenter.h"

#include "api/collectables/records.h"
#include "client/features/collectables/collectables_model.h"
#include "client/features/collectables/domain/collectables_manager.h"

namespace qs::collectables {

void CollectablesItemLevelUpgradeSummaryPresenter::Initialize() {
  IgnoreBackButton = true;
  View().CloseClicked += {this, &CollectablesItemLevelUpgradeSummaryPresenter::CloseView};
  std::vector<std::shared_ptr<const ItemStateUpdateWithAsset>> cards;
  // Without an album the list stays empty, but the view is still set up, because that is what
  // brings its close button back.
  if (const auto album = CollectablesExtensions::GetCurrentAlbum(_collectables.Data())) {
    for (const auto& item : _upgradableItems) {
      api::collectables::ItemStateUpdate update;
      update.ItemId = item->Id();
      update.State = item->State();
      auto card = MakeRevealedCard(update, _collectables.CurrentSetId(), *album, _assets);
      // Items for which no card can be made are left out.
      if (card) cards.push_back(std::move(card));
    }
  }
  View().SetupView(std::move(cards));
}

}  // namespace qs::collectables
