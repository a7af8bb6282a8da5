#pragma once

#include <memory>

#include "client/features/collectables/collectables_extensions.h"
#include "engine/assets/asset_field.h"
#include "engine/graphics/sprite.h"
#include "engine/math.h"

namespace qs::collectables {

// The pictures and colours that tell the sets apart. Prestige looks like Gold. A getter logs what is missing, and
// returns null for it.
class CollectablesAlbumSetTypeSpriteConfiguration final : public DataAsset {
 public:
  Asset<Sprite> LockedSilverStar{"LockedSilverStar", Presence::Optional};
  Asset<Sprite> UnlockedSilverStar{"UnlockedSilverStar", Presence::Optional};
  Asset<Sprite> LockedGoldStar{"LockedGoldStar", Presence::Optional};
  Asset<Sprite> UnlockedGoldStar{"UnlockedGoldStar", Presence::Optional};
  Asset<Sprite> BronzeCapsule{"BronzeCapsule", Presence::Optional};
  Asset<Sprite> SilverCapsule{"SilverCapsule", Presence::Optional};
  Asset<Sprite> GoldCapsule{"GoldCapsule", Presence::Optional};
  Asset<Sprite> BronzeRevealCard{"BronzeRevealCard", Presence::Optional};
  Asset<Sprite> SilverRevealCard{"SilverRevealCard", Presence::Optional};
  Asset<Sprite> GoldRevealCard{"GoldRevealCard", Presence::Optional};
  Setting<Color> BronzeRevealShineColor{"BronzeRevealShineColor"};
  Setting<Color> SilverRevealShineColor{"SilverRevealShineColor"};
  Setting<Color> GoldRevealShineColor{"GoldRevealShineColor"};

  // Bronze cards have no stars.
  std::shared_ptr<Sprite> GetStarSpriteByAlbumSetType(CollectablesAlbumSetType type, bool isUnlocked) const;
  std::shared_ptr<Sprite> GetCapsuleSpriteByAlbumSetType(CollectablesAlbumSetType type) const;
  std::shared_ptr<Sprite> GetRevealCardSpriteByAlbumSetType(CollectablesAlbumSetType type) const;
  // White for an unknown type.
  Color GetRevealCardShineColorByAlbumSetType(CollectablesAlbumSetType type) const;
};

}  // namespace qs::collectables
