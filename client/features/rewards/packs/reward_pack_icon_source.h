#pragma once

#include "client/gui/widgets/asset_source.h"
#include "engine/graphics/sprite.h"

namespace qs::rewards {

// The pictures of the orbs, by the asset id of the pack.
class RewardPackIconSource final : public widgets::AssetSource<const Sprite> {};

}  // namespace qs::rewards
