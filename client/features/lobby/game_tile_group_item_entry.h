#pragma once

#include "engine/scene/fields.h"

namespace qs::app {

// The heading template for a group with a given number of tiles.
struct GameTileGroupItemEntry {
  Setting<int> NumberOfTiles{"NumberOfTiles"};
  TemplateRef<GameObject> GameTileGroupItem{"GameTileGroupItem", Presence::Optional};
};

}  // namespace qs::app
