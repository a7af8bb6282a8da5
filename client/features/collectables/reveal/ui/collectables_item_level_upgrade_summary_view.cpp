/*
 * Shows the cards in a cascade and holds the close button back until it has ended, so the player
 * cannot close the view with it earlier.
 */
#include "client/features/collectables/reveal/ui/collectables_item_level_upgrade_summary_view.h"

namespace qs::collectables {

void CollectablesItemLevelUpgradeSummaryView::SetupView(
    std::vector<std::shared_ptr<const ItemStateUpdateWithAsset>> cards) {
  CloseButton->Owner().SetActive(false);
  Summary->SetItems(std::move(cards));
  Spawn(ShowCascade());
}

Task<> CollectablesItemLevelUpgradeSummaryView::ShowCascade() {
  co_await Summary->ShowCascade();
  CloseButton->Owner().SetActive(true);
}

}  // namespace qs::collectables
