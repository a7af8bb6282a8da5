/*
 * Shows either the number or the stars, and hides the other.
 */
#include "client/features/collectables/wildcards/ui/wildcard_collectables_item_level_display.h"

#include <string>

namespace qs::collectables {

void WildcardCollectablesItemLevelDisplay::Setup(CollectablesAlbumSetType setType, int level, bool isCompleted) {
  const bool isBronze = setType == CollectablesAlbumSetType::Bronze;
  LevelText->Owner().SetActive(isBronze);
  StarsParent->SetActive(!isBronze);
  if (isBronze) return LevelText->SetText(std::to_string(level));
  int index = 0;
  for (const auto& star : Stars) {
    // At level 2 the stars with index 0 and 1 count as reached. A completed card has them all
    // reached, whatever its level.
    star->SetSprite(SetTypeSprites->GetStarSpriteByAlbumSetType(setType, index < level || isCompleted));
    ++index;
  }
}

}  // namespace qs::collectables
