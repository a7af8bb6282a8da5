#pragma once

#include <memory>
#include <string>

#include "base/collections/bindable_property.h"
#include "client/features/lobby/data/lobby_tile.h"

namespace qs::lobby {

// The lists last as long as the provider, and their contents change.
class IGameTilesDataReader {
 public:
  virtual ~IGameTilesDataReader() = default;

  // Both in lobby order, including the tiles that are not shown.
  virtual const LobbyTileList& LobbyTiles() const = 0;
  virtual const GameTileList& GameTiles() const = 0;
  // Returns null if the game has no tile.
  virtual std::shared_ptr<GameTile> GetGameTile(int gameId) const = 0;
  // Returns an empty list for an unknown group.
  virtual GameTileList GetGameTilesBySubCategory(const std::string& assetId) const = 0;
};

// Builds the lobby's tiles, and keeps their status, missions, jackpots and group up to date.
class ILobbyTilesProvider {
 public:
  virtual ~ILobbyTilesProvider() = default;

  Event<> TilesCreated;  // at the end of Initialise, before the lobby opens

  // Turns true with the init data, before any tile exists. A soft restart resets it.
  virtual collections::IBindableProperty<bool>& GameTilesDataInitialised() = 0;
  virtual const IGameTilesDataReader& GameTilesData() const = 0;
  // Replaces all tiles. The loading screen calls it on every start and soft restart.
  virtual void Initialise() = 0;
  // Returns null if the game has no tile.
  virtual std::shared_ptr<GameTile> GetGameTile(int gameId) const = 0;

  // A group is named by the asset id of its subcategory.

  // Returns an empty list for an unknown group.
  virtual GameTileList GetGameTilesInSubCategory(const std::string& assetId) const = 0;
  // Puts these tiles into the places of the group's tiles. Does nothing unless there are exactly as many.
  virtual void UpdateGameTilesInSubCategory(const std::string& assetId, GameTileList tiles) = 0;
  // Tiles are not assigned to a group that is switched off. Call it before Initialise.
  virtual void ToggleGameTilesSubCategory(const std::string& assetId, bool isEnabled) = 0;
};

}  // namespace qs::lobby
