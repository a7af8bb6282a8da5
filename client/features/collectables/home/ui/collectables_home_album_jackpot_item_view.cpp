/*
 * Drives the animator of one jackpot letter from its item's state and from whether the player has
 * seen the upgrade.
 */
#include "client/features/collectables/home/ui/collectables_home_album_jackpot_item_view.h"

#include <utility>

#include "api/collectables/records.h"
#include "client/features/collectables/cards/collectables_jackpot_item_upgrade_helper.h"
#include "client/features/collectables/domain/item.h"

namespace qs::collectables {

using api::collectables::ItemState;

void CollectablesHomeAlbumJackpotItemView::OnCreated() {
  ItemButton->Clicked += {this, [this] {
                            if (_item) OnJackpotItemSelected(_item);
                          }};
}

void CollectablesHomeAlbumJackpotItemView::SetupView(std::shared_ptr<Item> item) {
  _item = std::move(item);
  Refresh();
}

void CollectablesHomeAlbumJackpotItemView::Refresh() {
  const bool isCollected = _item->State() == ItemState::Collected;
  // A collected letter is either unseen, so dark and waiting for ShowUpgrade, or seen and lit. A
  // letter that isn't collected never waits, and is lit in the Shown state alone.
  _canSynchroniseView = isCollected && !_upgrades.IsItemUpgradeSeen(*_item);
  LetterAnimator->SetBool(IsLit, isCollected ? !_canSynchroniseView : _item->State() == ItemState::Shown);
}

void CollectablesHomeAlbumJackpotItemView::ShowUpgrade(AnimatorHash trigger) {
  LetterAnimator->SetBool(ShouldShowItemUpgrade, true);
  // Refresh asks the helper for this mark, so it has to be set before Refresh can light the letter
  // and clear the waiting flag.
  _upgrades.SetItemUpgradeSeen(*_item);
  Refresh();
  LetterAnimator->SetTrigger(trigger);
}

}  // namespace qs::collectables
