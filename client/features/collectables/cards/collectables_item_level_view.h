#pragma once

#include <string>

#include "api/collectables/forward.h"
#include "base/container.h"
#include "client/features/collectables/cards/collectables_album_set_type_sprite_configuration.h"
#include "client/features/collectables/prestige/collectables_prestige_item_particles_view.h"
#include "client/features/rewards/strips/rewards_infinite_scroll_view.h"
#include "engine/ui/image.h"
#include "engine/ui/text.h"

namespace qs::collectables {

class ICollectablesSeasonalAssetsDownloadManager;
class ItemLevel;

// What a card shows for one of its levels.
struct CollectableItemLevelViewModel {
  std::shared_ptr<const ItemLevel> ItemLevelInfo;
  std::shared_ptr<const ItemLevel> LastItemLevelInfo;
  api::collectables::ItemState ItemState{};
  CollectablesAlbumSetType AlbumSetType = CollectablesAlbumSetType::Bronze;
  int CurrentReplay = 1;  // 1 when the set is collected for the first time

  bool IsCompleted() const { return CollectablesExtensions::IsCompleted(ItemState); }
  // The level that the card names, which is also its number of lit stars.
  int LevelIndex() const;
  bool ShowStars() const { return AlbumSetType != CollectablesAlbumSetType::Bronze; }
  bool IsLocked() const;
  // The name of the card's picture.
  const std::string& GetItemAssetName() const;
};

// The face of a card: its picture, level, stars, and the rewards of the level.
class CollectablesItemLevelView final : public Component {
 public:
  Ref<GameObject> AssetContainer{"_assetContainer"};
  Ref<Text> LevelText{"_levelText"};
  Ref<Image> CapsuleImage{"_capsuleImage"};
  Setting<Color> ItemLockedTextColor{"_itemLockedTextColor"};
  Ref<GameObject> LevelContainer{"_levelContainer"};
  Ref<GameObject> UnlockedParticles{"_unlockedParticles"};
  RefList<Image> HeaderStars{"_headerStars"};
  Asset<Sprite> CapsuleStarOn{"_capsuleStarOn", Presence::Optional};
  Asset<CollectablesAlbumSetTypeSpriteConfiguration> SetTypeSprites{"_albumSetTypeSpriteConfiguration"};
  Ref<CollectablesPrestigeItemParticlesView> PrestigeParticles{"_prestigeItemParticlesView"};
  Ref<rewards::RewardsInfiniteScrollView> RewardStrip{"_rewardsListView"};

  void SetupView(const CollectableItemLevelViewModel& model);

 private:
  void PlacePicture(const CollectableItemLevelViewModel& model);
  void ShowRewards(const CollectableItemLevelViewModel& model);
  void ShowStars(const CollectableItemLevelViewModel& model);

  ICollectablesSeasonalAssetsDownloadManager& _assets = Inject<ICollectablesSeasonalAssetsDownloadManager>();
  Handle<GameObject> _picture;
};

}  // namespace qs::collectables
