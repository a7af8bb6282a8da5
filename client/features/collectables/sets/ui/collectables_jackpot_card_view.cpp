/*
 * Drives the animator of one letter from the state of its item, once at setup and again whenever
 * the item reports a new status.
 */
#include "client/features/collectables/sets/ui/collectables_jackpot_card_view.h"

#include <utility>

#include "api/collectables/records.h"
#include "client/features/collectables/domain/item.h"

namespace qs::collectables {

// The item must not be null. Refresh is called directly because the event only covers later
// changes, not the present state.
void CollectablesJackpotCardView::SetupView(std::shared_ptr<const Item> item, bool shouldShowUpgrade) {
  _item = std::move(item);
  _shouldShowUpgrade = shouldShowUpgrade;
  _item->StatusUpdated += {this, &CollectablesJackpotCardView::Refresh};
  Refresh();
}

void CollectablesJackpotCardView::Refresh() {
  using api::collectables::ItemState;
  // Raised on each refresh, also for letters not yet won, so listeners must be attached before
  // SetupView.
  HasSeenItemUpgrade(*_item);
  switch (_item->State()) {
    case ItemState::Uncollected:
    case ItemState::Collecting:
      Animator->SetBool(IsFirstTime, false);
      Animator->SetBool(CardCollected, false);
      Animator->SetBool(CardShown, false);
      break;
    case ItemState::Collected:
      // The flag from SetupView also serves for later changes of state.
      Animator->SetBool(IsFirstTime, _shouldShowUpgrade);
      Animator->SetBool(CardCollected, true);
      break;
    case ItemState::Shown:
      Animator->SetBool(IsFirstTime, _shouldShowUpgrade);
      Animator->SetBool(CardShown, true);
      break;
  }
}

}  // namespace qs::collectables
