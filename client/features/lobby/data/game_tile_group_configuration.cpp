/*
 * Looks up the header template in the entries of a tile group, either the first entry's or the one
 * for an exact number of tiles.
 */
#include "client/features/lobby/data/game_tile_group_configuration.h"

namespace qs::lobby {
namespace {

const GameObject* HeaderOf(const app::GameTileGroupItemEntry& entry) {
  return entry.GameTileGroupItem ? &entry.GameTileGroupItem.Original() : nullptr;
}

}  // namespace

const GameObject* GameTileGroupConfiguration::GetGameTileGroupItem() const {
  return GameTileGroupEntries.empty() ? nullptr : HeaderOf(GameTileGroupEntries[0]);
}

const GameObject* GameTileGroupConfiguration::GetGameTileGroupItem(int numberOfTiles) const {
  for (const auto& each : GameTileGroupEntries) {
    // Only an exact match counts: with entries for 2 and 4 tiles, a count of 3 gives null.
    if (*each->NumberOfTiles == numberOfTiles) return HeaderOf(*each);
  }
  return nullptr;
}

}  // namespace qs::lobby
