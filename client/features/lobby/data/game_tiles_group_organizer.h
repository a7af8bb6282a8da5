#pragma once

#include <map>

#include "base/event.h"
#include "client/core/analytics/refilled_group_game_tile_information.h"
#include "client/features/lobby/data/lobby_tile.h"

namespace qs::lobby {

struct GameTileGroupData;

// Fills up the refillable groups that have too few tiles with games that are in no group.
class IGameTilesGroupOrganizer {
 public:
  using GroupMap = std::map<SubcategoryPtr, LobbyTileList>;

  virtual ~IGameTilesGroupOrganizer() = default;

  // Raised for each refillable group that lacked tiles, provided that at least one group got a filler.
  Event<const RefilledGroupGameTileInformation&> GameTilesReorganized;

  // The tiles of each group, as of the last OrganizeGameTilesGroups. Fillers are not included.
  virtual const GroupMap& GameTilesGroupMap() const = 0;
  // Returns the tiles with each filler moved behind its group. If the data is null, the order stays the same.
  virtual LobbyTileList OrganizeGameTilesGroups(const LobbyTileList& tiles, const GameTileGroupData* data) = 0;
  // Returns the group that the tile fills, or null if it is not a filler.
  virtual SubcategoryPtr GetGameTileGroupConfigForGameTileId(const ILobbyTile& tile) const = 0;
};

}  // namespace qs::lobby
