/*
 * Declares a card view that can be set up repeatedly: each setup chooses the effects anew and
 * swaps the picture if the asset is there. The picture is created at run time, while the other
 * parts are bound by name.
 */
#pragma once

#include "api/collectables/forward.h"
#include "base/container.h"
#include "client/features/collectables/cards/collectables_album_set_type_sprite_configuration.h"
#include "client/features/collectables/prestige/collectables_prestige_item_particles_view.h"
#include "engine/motion/clip_player.h"
#include "engine/ui/image.h"

namespace qs::collectables {

class ICollectablesSeasonalAssetsDownloadManager;
class ItemLevel;

// A card of the set that the player has completed, or of the one that comes next.
class CollectablesSetCompleteItemLevelView final : public Component {
 public:
  Ref<GameObject> AssetContainer{"_assetContainer"};
  Ref<GameObject> CheckMark{"_checkMark"};
  Ref<GameObject> GoldGlow{"_goldGlow"};
  Ref<GameObject> ContainerParticles{"_containerParticles"};
  Ref<Image> CapsuleImage{"_capsuleImage"};
  Asset<CollectablesAlbumSetTypeSpriteConfiguration> SetTypeSprites{"_albumSetTypeSpriteConfiguration"};
  Ref<ClipPlayer> Animation{"_animation"};
  // Applied to each new picture, not to the container, so the rest of the card keeps its size.
  Setting<Vector3> ItemScaleFactor{"_itemScaleFactor", {0.875f, 0.875f, 0.875f}};  // of the card's picture
  Ref<CollectablesPrestigeItemParticlesView> PrestigeParticles{"_prestigeItemParticlesView"};

  void SetupView(const ItemLevel& level, api::collectables::ItemState state, CollectablesAlbumSetType setType,
                 bool isPrestigeEnabled);

 private:
  // Asks for the collected asset if the card is completed, otherwise for the current one.
  void PlacePicture(const ItemLevel& level, bool isCompleted);

  ICollectablesSeasonalAssetsDownloadManager& _assets = Inject<ICollectablesSeasonalAssetsDownloadManager>();
  // The instance this view created and must destroy before it makes another. Empty until an asset
  // was found for the first time.
  Handle<GameObject> _picture;
};

}  // namespace qs::collectables
