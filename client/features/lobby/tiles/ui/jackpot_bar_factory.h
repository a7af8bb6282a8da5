#pragma once

#include <memory>

namespace qs {
class GameObject;
}
namespace qs::app {
class GameTileTemplateConfiguration;
class LobbyGameTileConfiguration;
class TileJackpotBarConfiguration;
}  // namespace qs::app

namespace qs::lobby {

class GameTile;
class JackpotBarView;

// Chooses and fills the jackpot bar of a tile. The tile creates the bar itself, since only small tiles use the pool.
struct JackpotBarFactory {
  // The bars for the tile's theme and number of tiers, placeholders included. Null if the tile has no jackpots, its
  // configuration is null, or the theme has no bars.
  static std::shared_ptr<app::TileJackpotBarConfiguration> GetJackpotBarConfiguration(
      const app::LobbyGameTileConfiguration* configuration, const GameTile& tile,
      const app::GameTileTemplateConfiguration& templates);

  // The template of the plain or the grouped bar. Logs a warning and returns null if it is missing.
  static const JackpotBarView* GetJackpotBar(const app::TileJackpotBarConfiguration& bars, const GameTile& tile,
                                             bool isGrouped);

  // Shows the placeholders and then the real tiers, which take precedence. The tile must have jackpots.
  static void Fill(JackpotBarView& bar, const GameTile& tile, const app::LobbyGameTileConfiguration& configuration);
};

}  // namespace qs::lobby
