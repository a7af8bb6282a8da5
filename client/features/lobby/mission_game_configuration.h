/*
 * A data asset with one optional logo sprite, so readers must allow for its absence.
 */
#pragma once

#include "engine/assets/asset_field.h"
#include "engine/graphics/sprite.h"

namespace qs::app {

class MissionGameConfiguration final : public DataAsset {
 public:
  Asset<const Sprite> GameLogoImage{"GameLogoImage", Presence::Optional};
};

}  // namespace qs::app
