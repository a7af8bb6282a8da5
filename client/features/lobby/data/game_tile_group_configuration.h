#pragma once

#include <string>

#include "client/features/lobby/game_tile_group_item_entry.h"
#include "engine/assets/asset_field.h"
#include "engine/graphics/sprite.h"

namespace qs::lobby {

// How one group of tiles looks. The asset and its bundle are both named after the group's asset id.
class GameTileGroupConfiguration final : public DataAsset {
 public:
  Setting<std::string> AssetId{"AssetId"};
  // Decides only which header is shown. GameTileGroupData decides whether the group is filled up.
  Setting<bool> IsRefillableGroup{"IsRefillableGroup"};
  RecordList<app::GameTileGroupItemEntry> GameTileGroupEntries{"GameTileGroupEntries"};
  Asset<const Sprite> GameTileBorderOverride{"GameTileBorderOverride", Presence::Optional};

  // The header template of the first entry, or of the first entry for this number of tiles. Null if there is none.
  const GameObject* GetGameTileGroupItem() const;
  const GameObject* GetGameTileGroupItem(int numberOfTiles) const;
};

}  // namespace qs::lobby
