#pragma once

#include <memory>
#include <string_view>
#include <vector>

#include "api/init/forward.h"
#include "base/event.h"

namespace qs::slots {

// The lobby's tiles and games, from the init data and from game updates. A game is valid if it has an internal name and
// coin denominations. The current category is the one named "default". The catalogue is in IGamesStorage.
class IGameModel {
 public:
  using Game = std::shared_ptr<api::init::IGameTileConfiguration>;
  using TileList = std::vector<std::shared_ptr<api::init::ITileConfiguration>>;
  using SubcategoryList = std::vector<std::shared_ptr<api::init::ISubcategory>>;

  virtual ~IGameModel() = default;

  // Raised after an update has replaced all tiles, games and subcategories.
  Event<> GamesReceived;

  // Includes CRM tiles and invalid games. Logs a warning if there are no tiles.
  virtual TileList CurrentCategoryTiles() const = 0;
  // Of all categories, in the backend's order.
  virtual SubcategoryList Subcategories() const = 0;
  // The valid games of all categories. A game that two categories list appears twice.
  virtual std::vector<Game> Games() const = 0;

  // The rest return the first match, or null.

  // These two find only valid games.
  virtual Game GetGame(int gameId) const = 0;
  virtual Game GetGameConfigurationWithTileId(int tileId) const = 0;
  virtual std::shared_ptr<api::init::ICrmTileConfiguration> GetCrmTileConfiguration(std::string_view tileId) const = 0;
  // The game's tile in the current category, even if the game is invalid.
  virtual Game GetGameTileConfiguration(int gameId) const = 0;
  virtual std::shared_ptr<api::init::ISubcategory> GetSubcategoryData(int subcategoryId) const = 0;
};

}  // namespace qs::slots
