/*
 * Tops up lobby groups that have too few tiles with ungrouped games, and records which tiles
 * belong to which group. OrganizeGameTilesGroups works in two passes: ChooseFillers walks the
 * lobby and claims fillers in _filledGroups, then Reordered moves the claimed tiles behind the
 * groups that they fill. A filler's own subcategory stays empty, so its group has to be asked for
 * through GetGameTileGroupConfigForGameTileId.
 */
#include "client/features/lobby/data/impl/game_tiles_group_organizer.h"

#include <algorithm>

#include "api/init/records.h"
#include "base/text.h"
#include "client/features/lobby/data/game_tile_group_data.h"

namespace qs::lobby {

LobbyTileList GameTilesGroupOrganizer::OrganizeGameTilesGroups(const LobbyTileList& tiles,
                                                               const GameTileGroupData* data) {
  _groupMap.clear();
  LobbyTileList organised = tiles;
  if (data) {
    const Fillers fillers = ChooseFillers(tiles, *data);
    if (!_filledGroups.empty()) organised = Reordered(tiles, fillers);
  }
  // Built from the tiles' own subcategories, so fillers are not in the map. It is filled after
  // Reordered, so a handler of GameTilesReorganized still finds it empty.
  for (const auto& each : tiles) {
    if (const auto group = each->GameTileGroupSubcategory()) _groupMap[group].push_back(each);
  }
  return organised;
}

GameTilesGroupOrganizer::Fillers GameTilesGroupOrganizer::ChooseFillers(const LobbyTileList& tiles,
                                                                        const GameTileGroupData& data) {
  _filledGroups.clear();
  Fillers fillers;
  for (auto run = tiles.begin(); run != tiles.end();) {
    const auto group = (*run)->GameTileGroupSubcategory();
    const GameTileGroupEntry* entry = group ? data.GetGameTileGroupEntry(group->AssetId) : nullptr;
    if (!entry || !entry->IsRefillableGroup) {
      ++run;
      continue;
    }
    const auto runEnd = std::find_if(run, tiles.end(), [&](const auto& each) {
      const auto other = each->GameTileGroupSubcategory();
      return !other || other->AssetId != entry->GroupId;
    });
    // For example, if NumberOfTiles is 6 and the run has 4 tiles, 2 are missing and will follow
    // the fourth. A run that is long enough gets none.
    if (const auto missing = entry->NumberOfTiles - (runEnd - run); missing > 0) {
      const ILobbyTile& last = **std::prev(runEnd);
      fillers[last.Id()] = TakeFillers(tiles, static_cast<std::size_t>(missing), last.GameTileGroupSubcategory());
    }
    run = runEnd;
  }
  return fillers;
}

LobbyTileList GameTilesGroupOrganizer::TakeFillers(const LobbyTileList& tiles, std::size_t count,
                                                   const SubcategoryPtr& group) {
  LobbyTileList taken;
  for (const auto& each : tiles) {
    if (taken.size() == count) break;
    const bool isUngroupedGame = dynamic_cast<const GameTile*>(each.get()) && !each->GameTileGroupSubcategory();
    // try_emplace fails for a tile that an earlier group has claimed, so no tile fills two groups.
    // If the ungrouped games run out, the group gets fewer than count.
    if (isUngroupedGame && _filledGroups.try_emplace(each->Id(), group).second) taken.push_back(each);
  }
  return taken;
}

LobbyTileList GameTilesGroupOrganizer::Reordered(const LobbyTileList& tiles, const Fillers& fillers) {
  LobbyTileList reordered;
  for (const auto& tile : tiles) {
    // A filler is skipped at its old place and added behind the tile that it follows. That tile
    // has a group, so it is never a filler itself.
    if (_filledGroups.contains(tile->Id())) continue;
    reordered.push_back(tile);
    const auto following = fillers.find(tile->Id());
    if (following == fillers.end()) continue;
    std::vector<std::string> names;
    for (const auto& each : following->second) {
      reordered.push_back(each);
      names.push_back(each->InternalName());
    }
    GameTilesReorganized(RefilledGroupGameTileInformation{
        std::to_string(tile->GameTileGroupSubcategory()->SubcategoryId), std::ssize(names), Join(names, ", ")});
  }
  return reordered;
}

SubcategoryPtr GameTilesGroupOrganizer::GetGameTileGroupConfigForGameTileId(const ILobbyTile& tile) const {
  const auto found = _filledGroups.find(tile.Id());
  return found == _filledGroups.end() ? nullptr : found->second;
}

}  // namespace qs::lobby
