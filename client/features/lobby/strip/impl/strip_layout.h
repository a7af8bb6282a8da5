#pragma once

#include <memory>
#include <span>
#include <vector>

#include "client/features/lobby/data/lobby_tile.h"

namespace qs::lobby {

class IGameTilesGroupOrganizer;

// In canvas units. The tile width and the group padding are multiplied by the scale.
struct StripMetrics {
  float Scale = 1;
  int ScreenPadding = 0;  // before the first tile and after the last
  int TileWidth = 0;
  int GroupPadding = 0;  // on each side of a group
  int TileMargin = 0;    // how far outside the viewport tiles have a view
  int GroupMargin = 0;   // how far outside the viewport group headers are active

  float ScaledTileWidth() const { return Scale * static_cast<float>(TileWidth); }
};

// The place of one tile in the strip.
struct GameTileTransform {
  std::shared_ptr<ILobbyTile> Tile;
  int Index = 0;
  int X = 0;                  // the left edge, in the content
  bool IsFiller = false;      // shown in a group that it does not belong to
  SubcategoryPtr OpensGroup;  // null unless it is the first tile of a group
};

// Puts the tiles in one row, with a gap around each group.
class StripLayout {
 public:
  StripLayout() = default;
  // The tiles must be in the order that the organizer returned.
  StripLayout(const LobbyTileList& tiles, const IGameTilesGroupOrganizer& organizer, const StripMetrics& metrics);

  const std::vector<GameTileTransform>& Transforms() const { return _transforms; }
  int Width() const { return _width; }

  // The tiles that need a view. Uses a binary search, so that a long strip scrolls as cheaply as a short one.
  std::span<const GameTileTransform> InRange(float contentX, float viewportWidth) const;
  // Returns null if the game has no tile in the strip.
  const GameTileTransform* FindGame(int gameId) const;

 private:
  StripMetrics _metrics;
  std::vector<GameTileTransform> _transforms;
  int _width = 0;
};

}  // namespace qs::lobby
