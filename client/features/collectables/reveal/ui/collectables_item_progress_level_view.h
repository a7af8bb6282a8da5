/*
 * Declares the marker that the detail page creates once per level from a template. SetupView fixes
 * its look, and AnimateUpgradeItem is called later on the last reached marker.
 */
#pragma once

#include "api/collectables/forward.h"
#include "client/features/collectables/cards/collectables_album_set_type_sprite_configuration.h"
#include "engine/motion/animator.h"
#include "engine/ui/image.h"
#include "engine/ui/text.h"

namespace qs::collectables {

// The star of one level on a card's progress bar.
class CollectablesItemProgressLevelView final : public Component {
 public:
  Ref<Image> StarImage{"_startImage"};
  Ref<Text> RequiredPointsText{"_requiredPointsText"};
  Asset<CollectablesAlbumSetTypeSpriteConfiguration> SetTypeSprites{"_albumSetTypeSpriteConfiguration"};
  Ref<Animator> LevelAnimator{"_animator"};
  Ref<GameObject> PrestigeElements{"_prestigeElements"};

  // Takes plain values and keeps none of them, so a change on the card needs another call or a new
  // marker.
  void SetupView(CollectablesAlbumSetType setType, bool isUnlocked, int requiredPoints,
                 api::collectables::ItemState itemState);
  void AnimateUpgradeItem() { LevelAnimator->SetTrigger("Upgrade"); }
};

}  // namespace qs::collectables
