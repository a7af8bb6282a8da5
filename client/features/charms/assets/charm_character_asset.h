#pragma once

#include "client/features/charms/assets/charm_character.h"
#include "engine/assets/asset_field.h"
#include "engine/graphics/sprite.h"

namespace qs::charms {

// A charm's figure. Its name is the charm's asset id.
class CharmCharacterAsset final : public DataAsset {
 public:
  TemplateRef<CharmCharacter> Character{"Character"};
  Asset<const Sprite> CharacterSprite{"CharacterSprite", Presence::Optional};
};

}  // namespace qs::charms
