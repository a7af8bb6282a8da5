/*
 * Draws one level marker from its set type, its points and the state of the card.
 */
#include "client/features/collectables/reveal/ui/collectables_item_progress_level_view.h"

#include "api/collectables/records.h"
#include "base/format.h"

namespace qs::collectables {

void CollectablesItemProgressLevelView::SetupView(CollectablesAlbumSetType setType, bool isUnlocked, int requiredPoints,
                                                  api::collectables::ItemState itemState) {
  const bool isCompleted = CollectablesExtensions::IsCompleted(itemState);
  // A completed card lights each star, even that of its last level, which the caller does not
  // count as reached.
  StarImage->SetSprite(SetTypeSprites->GetStarSpriteByAlbumSetType(setType, isUnlocked || isCompleted));
  RequiredPointsText->SetText(Format("{0}", requiredPoints));
  RequiredPointsText->Owner().SetActive(!isCompleted);
  PrestigeElements->SetActive(setType == CollectablesAlbumSetType::Prestige);
}

}  // namespace qs::collectables
