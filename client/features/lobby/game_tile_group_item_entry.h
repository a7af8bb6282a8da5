#pragma once

#include "engine/scene/fields.h"

namespace qs::app {

// The heading of a group with so many tiles.
struct GameTileGroupItemEntry {
  Setting<int> NumberOfTiles{"NumberOfTiles"};
  TemplateRef<GameObject> GameTileGroupItem{"GameTileGroupItem", Presence::Optional};
};

}  // namespace qs::app
