/*
 * Keeps the game catalogue of the latest category data and answers lookups on it. OnGameData
 * replaces the three stored fields and Reset empties them. The public list getters return copies,
 * so a caller's list does not change when new data arrives, but its records are shared with the
 * model.
 */
#pragma once

#include "base/container.h"
#include "client/core/network/data_router.h"
#include "client/core/wiring/model.h"
#include "client/features/slots/category.h"
#include "client/features/slots/game_model.h"

namespace qs::slots {

class GameModel final : public Model, public IGameModel {
 public:
  // Compared as it stands, so a category named with a capital letter is not the default one.
  static constexpr std::string_view DefaultGameCategory = "default";

  void Initialize() override;
  void Reset() override;

  // Logs a warning if there are no tiles.
  TileList CurrentCategoryTiles() const override { return CurrentTiles(); }
  SubcategoryList Subcategories() const override { return _subcategories; }
  std::vector<Game> Games() const override { return _games; }
  Game GetGame(int gameId) const override;
  Game GetGameConfigurationWithTileId(int tileId) const override;
  std::shared_ptr<api::init::ICrmTileConfiguration> GetCrmTileConfiguration(std::string_view tileId) const override;
  Game GetGameTileConfiguration(int gameId) const override;
  std::shared_ptr<api::init::ISubcategory> GetSubcategoryData(int subcategoryId) const override;

  std::vector<Game> GetGamesToDownloadOnDemand() const;

 private:
  using CategoryList = network::RecordList<api::init::IGameCategory>;

  void OnGameData(const CategoryList& categories);
  std::vector<Game> ValidGamesOf(const CategoryList& categories) const;
  // The reference is into _currentCategory, so do not keep it past the next OnGameData or Reset.
  const TileList& CurrentTiles() const;

  network::IDataRouterService& _router = Inject<network::IDataRouterService>();
  Category _currentCategory;  // has no tiles if the backend sent no default category
  // No null entries, and no id occurs twice.
  SubcategoryList _subcategories;
  // From all categories, without null entries; each has coin denominations and an internal name.
  std::vector<Game> _games;
};

}  // namespace qs::slots
