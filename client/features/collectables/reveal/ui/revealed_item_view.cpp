/*
 * Shows a won card's points and switches between two texts as they grow. SetItem sets the starting
 * state, AddPoints adds to it, and both end in SetAmounts, which asks the subclass for the
 * wording.
 */
#include "client/features/collectables/reveal/ui/revealed_item_view.h"

#include "client/features/collectables/revealed_card.h"
#include "engine/scene/game_object.h"

namespace qs::collectables {

void RevealedItemView::SetItem(const ItemStateUpdateWithAsset& card) {
  if (card.Template) Instantiate(*card.Template, AssetContainer.Get());
  _itemId = card.ItemId;
  // With 3 points before and 2 added this gives 5; if 5 are required, the upgrade text appears at
  // once.
  _collectedPoints = card.OriginalPoints + card.AddedPoints;
  _requiredPoints = card.MaxPoints;
  SetAmounts();
}

void RevealedItemView::AddPoints(int points) {
  _collectedPoints += points;
  ItemAnimator->SetTrigger("update");
  SetAmounts();
}

void RevealedItemView::SetAmounts() {
  RegularText->Owner().SetActive(!IsUpgradeRequired());
  UpgradeText->Owner().SetActive(IsUpgradeRequired());
  (IsUpgradeRequired() ? UpgradeText : RegularText)->SetText(Describe(_collectedPoints, _requiredPoints));
}

}  // namespace qs::collectables
