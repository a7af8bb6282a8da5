/*
 * Works out the position of each tile once, from left to right, and then answers lookups from that
 * list. Because the positions do not decrease, InRange can find the visible tiles by binary
 * search.
 */
#include "client/features/lobby/strip/impl/strip_layout.h"

#include <algorithm>

#include "api/init/records.h"
#include "client/features/lobby/data/game_tiles_group_organizer.h"

namespace qs::lobby {

StripLayout::StripLayout(const LobbyTileList& tiles, const IGameTilesGroupOrganizer& organizer,
                         const StripMetrics& metrics)
    : _metrics(metrics) {
  int x = metrics.ScreenPadding;
  SubcategoryPtr previous;
  for (const auto& tile : tiles) {
    const SubcategoryPtr own = tile->GameTileGroupSubcategory();
    // A tile without a subcategory of its own takes the one the organizer names, and counts as a
    // filler if that is not null.
    const SubcategoryPtr group = own ? own : organizer.GetGameTileGroupConfigForGameTileId(*tile);
    if (group != previous) {
      // With a padding of 10, two neighbouring groups are 20 apart before scaling, and a group and
      // an ungrouped tile 10.
      const int gap = (previous ? metrics.GroupPadding : 0) + (group ? metrics.GroupPadding : 0);
      x += static_cast<int>(metrics.Scale * static_cast<float>(gap));
    }
    _transforms.push_back({.Tile = tile,
                           .Index = static_cast<int>(_transforms.size()),
                           .X = x,
                           .IsFiller = group != own,
                           .OpensGroup = group != previous ? group : nullptr});
    x += static_cast<int>(metrics.ScaledTileWidth());
    previous = group;
  }
  _width = x + metrics.ScreenPadding;
}

std::span<const GameTileTransform> StripLayout::InRange(float contentX, float viewportWidth) const {
  const auto margin = static_cast<float>(_metrics.TileMargin);
  const auto leftEdge = [&](const GameTileTransform& each) { return contentX + static_cast<float>(each.X); };
  // With tiles 100 wide, a margin of 50, a viewport of 400 and the content at -1000, this selects
  // X above 850 and below 1450.
  const auto first = std::ranges::upper_bound(_transforms, -(_metrics.ScaledTileWidth() + margin), {}, leftEdge);
  return {first, std::ranges::lower_bound(first, _transforms.end(), viewportWidth + margin, {}, leftEdge)};
}

const GameTileTransform* StripLayout::FindGame(int gameId) const {
  for (const GameTileTransform& each : _transforms) {
    const auto* game = dynamic_cast<const GameTile*>(each.Tile.get());
    if (game && game->GameTileSettings()->GameId == gameId) return &each;
  }
  return nullptr;
}

}  // namespace qs::lobby
