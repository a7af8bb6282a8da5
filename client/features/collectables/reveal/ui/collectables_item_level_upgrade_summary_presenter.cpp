#include "client/features/collectables/reveal/ui/collectables_item_level_upgrade_summary_presenter.h"

#include "api/collectables/records.h"
#include "client/features/collectables/collectables_model.h"
#include "client/features/collectables/domain/collectables_manager.h"

namespace qs::collectables {

void CollectablesItemLevelUpgradeSummaryPresenter::Initialize() {
  IgnoreBackButton = true;
  View().CloseClicked += {this, &CollectablesItemLevelUpgradeSummaryPresenter::CloseView};
  std::vector<std::shared_ptr<const ItemStateUpdateWithAsset>> cards;
  const auto album = CollectablesExtensions::GetCurrentAlbum(_collectables.Data());
  for (const auto& item : album ? _upgradableItems : std::vector<std::shared_ptr<Item>>()) {
    api::collectables::ItemStateUpdate update;
    update.ItemId = item->Id();
    update.State = item->State();
    if (auto card = MakeRevealedCard(update, _collectables.CurrentSetId(), *album, _assets)) {
      cards.push_back(std::move(card));
    }
  }
  View().SetupView(std::move(cards));
}

}  // namespace qs::collectables
