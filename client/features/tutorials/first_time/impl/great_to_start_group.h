#pragma once

#include <memory>

#include "client/features/lobby/data/lobby_tile.h"

namespace qs::tutorials {

// The group of tiles in the lobby with games for a new player.
inline constexpr const char* kGreatToStartGroup = "great_to_start_group";

// Puts the game's tile first. If the group lacks the game, it takes the place of the last tile.
lobby::GameTileList PromoteGame(lobby::GameTileList group, const std::shared_ptr<lobby::GameTile>& game);

}  // namespace qs::tutorials
