/*
 * Maps the type of a card set to its star, capsule, card picture or shine colour. Choose() picks
 * the field for the type, and SpriteOf() turns it into a sprite or logs why there is none. The two
 * kinds of failure stay apart: a null pointer means that the type has no field, an empty asset
 * that the field has no picture.
 */
#include "client/features/collectables/cards/collectables_album_set_type_sprite_configuration.h"

#include <string_view>

#include "base/enum_name.h"
#include "base/log/log.h"

namespace qs::collectables {
namespace {

// Null for an unknown type.
template <class T>
const T* Choose(CollectablesAlbumSetType type, const T* bronze, const T* silver, const T* gold) {
  // There is no default case, so compilers can warn when a new type is not handled. A value
  // outside the enum also ends at the null below.
  switch (type) {
    case CollectablesAlbumSetType::Bronze:
      return bronze;
    case CollectablesAlbumSetType::Silver:
      return silver;
    // Prestige has no fields of its own. For capsules, for example, it yields GoldCapsule.
    case CollectablesAlbumSetType::Gold:
    case CollectablesAlbumSetType::Prestige:
      return gold;
    case CollectablesAlbumSetType::None:
      break;
  }
  return nullptr;
}

std::shared_ptr<Sprite> SpriteOf(const Asset<Sprite>* picture, CollectablesAlbumSetType type,
                                 std::string_view ifUnknown, std::string_view ifMissing) {
  if (!picture) Log::Warn(nullptr, ifUnknown, EnumName(type));
  // The pointer is tested before the asset behind it, as Choose() may have returned null.
  if (picture && *picture) return *picture;
  Log::Warn(nullptr, ifMissing, EnumName(type));
  return nullptr;
}

}  // namespace

std::shared_ptr<Sprite> CollectablesAlbumSetTypeSpriteConfiguration::GetStarSpriteByAlbumSetType(
    CollectablesAlbumSetType type, bool isUnlocked) const {
  // The template argument is spelled out because it cannot be deduced from nullptr. An unlocked
  // Silver gives UnlockedSilverStar; Bronze gives null, which SpriteOf() logs as unsupported.
  const auto* const star = isUnlocked ? Choose<Asset<Sprite>>(type, nullptr, &UnlockedSilverStar, &UnlockedGoldStar)
                                      : Choose<Asset<Sprite>>(type, nullptr, &LockedSilverStar, &LockedGoldStar);
  return SpriteOf(star, type, "The album set type '{0}' is not supported by CollectablesAlbumSetType",
                  "The sprite for album set type {0} was not found for this CollectablesAlbumSetType");
}

std::shared_ptr<Sprite> CollectablesAlbumSetTypeSpriteConfiguration::GetCapsuleSpriteByAlbumSetType(
    CollectablesAlbumSetType type) const {
  return SpriteOf(Choose(type, &BronzeCapsule, &SilverCapsule, &GoldCapsule), type,
                  "The album capsule type '{0}' is not supported by CollectablesAlbumSetType",
                  "The sprite for the album capsule type '{0}' is not supported by CollectablesAlbumSetType");
}

std::shared_ptr<Sprite> CollectablesAlbumSetTypeSpriteConfiguration::GetRevealCardSpriteByAlbumSetType(
    CollectablesAlbumSetType type) const {
  return SpriteOf(Choose(type, &BronzeRevealCard, &SilverRevealCard, &GoldRevealCard), type,
                  "The Reveal Card type '{0}' is not supported by CollectablesAlbumSetType",
                  "The sprite for The Reveal Card type '{0}' is not supported by CollectablesAlbumSetType");
}

Color CollectablesAlbumSetTypeSpriteConfiguration::GetRevealCardShineColorByAlbumSetType(
    CollectablesAlbumSetType type) const {
  const auto* const color = Choose(type, &BronzeRevealShineColor, &SilverRevealShineColor, &GoldRevealShineColor);
  // Unlike a sprite, a colour has no null to return, so an unknown type gets the default colour
  // below.
  if (color) return *color;
  Log::Warn(this, "The Reveal Card type '{0}' is not supported by CollectablesAlbumSetType", EnumName(type));
  return {};
}

}  // namespace qs::collectables
