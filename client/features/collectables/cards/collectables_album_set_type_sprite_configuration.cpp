#include "client/features/collectables/cards/collectables_album_set_type_sprite_configuration.h"

#include "base/log/log.h"

namespace qs::collectables {
namespace {

const char* NameOf(CollectablesAlbumSetType type) {
  switch (type) {
    case CollectablesAlbumSetType::Bronze:
      return "Bronze";
    case CollectablesAlbumSetType::Silver:
      return "Silver";
    case CollectablesAlbumSetType::Gold:
      return "Gold";
    case CollectablesAlbumSetType::Prestige:
      return "Prestige";
    case CollectablesAlbumSetType::None:
      break;
  }
  return "None";
}

// Null for an unknown type.
template <class T>
const T* Choose(CollectablesAlbumSetType type, const T& bronze, const T& silver, const T& gold) {
  switch (type) {
    case CollectablesAlbumSetType::Bronze:
      return &bronze;
    case CollectablesAlbumSetType::Silver:
      return &silver;
    case CollectablesAlbumSetType::Gold:
    case CollectablesAlbumSetType::Prestige:
      return &gold;
    case CollectablesAlbumSetType::None:
      break;
  }
  return nullptr;
}

}  // namespace

std::shared_ptr<Sprite> CollectablesAlbumSetTypeSpriteConfiguration::GetStarSpriteByAlbumSetType(
    CollectablesAlbumSetType type, bool isUnlocked) const {
  std::shared_ptr<Sprite> star;
  switch (type) {
    case CollectablesAlbumSetType::Silver:
      star = isUnlocked ? UnlockedSilverStar : LockedSilverStar;
      break;
    case CollectablesAlbumSetType::Gold:
    case CollectablesAlbumSetType::Prestige:
      star = isUnlocked ? UnlockedGoldStar : LockedGoldStar;
      break;
    default:
      Log::Warn(this, "The album set type '{0}' is not supported by CollectablesAlbumSetType", NameOf(type));
  }
  if (!star) {
    Log::Warn(this, "The sprite for album set type {0} was not found for this CollectablesAlbumSetType", NameOf(type));
  }
  return star;
}

std::shared_ptr<Sprite> CollectablesAlbumSetTypeSpriteConfiguration::GetCapsuleSpriteByAlbumSetType(
    CollectablesAlbumSetType type) const {
  const auto* const capsule = Choose(type, BronzeCapsule, SilverCapsule, GoldCapsule);
  if (!capsule) {
    Log::Warn(this, "The album capsule type '{0}' is not supported by CollectablesAlbumSetType", NameOf(type));
  }
  if (!capsule || !*capsule) {
    Log::Warn(this, "The sprite for the album capsule type '{0}' is not supported by CollectablesAlbumSetType",
              NameOf(type));
    return nullptr;
  }
  return *capsule;
}

std::shared_ptr<Sprite> CollectablesAlbumSetTypeSpriteConfiguration::GetRevealCardSpriteByAlbumSetType(
    CollectablesAlbumSetType type) const {
  const auto* const card = Choose(type, BronzeRevealCard, SilverRevealCard, GoldRevealCard);
  if (!card) {
    Log::Warn(this, "The Reveal Card type '{0}' is not supported by CollectablesAlbumSetType", NameOf(type));
  }
  if (!card || !*card) {
    Log::Warn(this, "The sprite for The Reveal Card type '{0}' is not supported by CollectablesAlbumSetType",
              NameOf(type));
    return nullptr;
  }
  return *card;
}

Color CollectablesAlbumSetTypeSpriteConfiguration::GetRevealCardShineColorByAlbumSetType(
    CollectablesAlbumSetType type) const {
  const auto* const color = Choose(type, BronzeRevealShineColor, SilverRevealShineColor, GoldRevealShineColor);
  if (color) return *color;
  Log::Warn(this, "The Reveal Card type '{0}' is not supported by CollectablesAlbumSetType", NameOf(type));
  return {};
}

}  // namespace qs::collectables
