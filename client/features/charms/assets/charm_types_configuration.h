#pragma once

#include "client/gui/widgets/asset_source.h"
#include "engine/graphics/sprite.h"

namespace qs::charms {

// The pictures of the charm types, for the hub's filters.
class CharmTypesConfiguration final : public widgets::AssetSource<const Sprite> {};

}  // namespace qs::charms
