#pragma once

#include "client/features/collectables/cards/collectables_album_set_type_sprite_configuration.h"
#include "engine/ui/image.h"
#include "engine/ui/text.h"

namespace qs::collectables {

// A card's level: a number in the Bronze set, stars in the others.
class WildcardCollectablesItemLevelDisplay final : public Component {
 public:
  Ref<Text> LevelText{"_levelText"};
  Ref<GameObject> StarsParent{"_starsParent"};
  RefList<Image> Stars{"_starDisplay"};
  Asset<CollectablesAlbumSetTypeSpriteConfiguration> SetTypeSprites{"_spriteConfiguration"};

  void Setup(CollectablesAlbumSetType setType, int level, bool isCompleted = false);
};

}  // namespace qs::collectables
