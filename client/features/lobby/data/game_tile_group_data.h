#pragma once

#include <string>
#include <string_view>
#include <vector>

namespace qs::lobby {

struct GameTileGroupEntry {
  std::string GroupId;             // the asset id of the group's subcategory
  bool IsRefillableGroup = false;  // if so, ungrouped games fill the group up to NumberOfTiles
  int NumberOfTiles = 0;
};

// The content of "game_tile_groups.json".
struct GameTileGroupData {
  std::vector<GameTileGroupEntry> GameTileGroupEntries;

  // Throws JsonException if the text does not fit.
  static GameTileGroupData Parse(std::string_view json);
  // Returns the first entry with this id, or null.
  const GameTileGroupEntry* GetGameTileGroupEntry(std::string_view groupId) const;
};

}  // namespace qs::lobby
