/*
 * Turns the game categories sent by the backend into a list of usable games, a list of
 * subcategories and the tiles of the default category. OnGameData builds these, replaces the old
 * ones and raises GamesReceived. The lookups then scan the lists in order and return the first
 * match or null. Lookups by tile search only the default category, while GetGame searches the
 * usable games of all categories.
 */
#include "client/features/slots/catalogue/impl/game_model.h"

#include <algorithm>
#include <iterator>

#include "api/init/records.h"
#include "base/log/log.h"

namespace qs::slots {
namespace {

using api::init::ICrmTileConfiguration;
using api::init::IGameCategory;
using api::init::IGameTileConfiguration;
using api::init::ISubcategory;

// Returns the first record that is a Kind and matches, or null.
template <class Kind, class Records, class Predicate>
std::shared_ptr<Kind> FirstRecord(const Records& records, Predicate matches) {
  for (const auto& each : records) {
    // The cast gives null both for a null entry and for a record of another kind, so matches is
    // never called with either.
    if (auto record = std::dynamic_pointer_cast<Kind>(each); record && matches(*record)) return record;
  }
  return nullptr;
}

std::shared_ptr<ISubcategory> FindSubcategory(const IGameModel::SubcategoryList& subcategories, int id) {
  return FirstRecord<ISubcategory>(subcategories, [id](ISubcategory& each) { return each.SubcategoryId == id; });
}

// Joins the subcategories of all categories into one list, in the order received, without null
// entries.
IGameModel::SubcategoryList SubcategoriesOf(const network::RecordList<IGameCategory>& categories) {
  IGameModel::SubcategoryList all;
  for (const auto& category : categories) {
    if (!category) continue;
    for (const auto& each : category->SubcategoriesData) {
      if (!each) continue;
      // Searches what was collected so far from all categories, so an id used in two different
      // categories throws too.
      if (FindSubcategory(all, each->SubcategoryId)) {
        throw ArgumentException(Format("The subcategory id {0} is used twice.", each->SubcategoryId));
      }
      all.push_back(each);
    }
  }
  return all;
}

}  // namespace

void GameModel::Initialize() { _router.Subscribe<CategoryList>({this, &GameModel::OnGameData}); }

// Does not raise GamesReceived, so listeners are not told that the catalogue is empty.
void GameModel::Reset() {
  _currentCategory = {};
  _subcategories.clear();
  _games.clear();
}

void GameModel::OnGameData(const CategoryList& categories) {
  auto games = ValidGamesOf(categories);
  // This can throw, so nothing is replaced before it.
  _subcategories = SubcategoriesOf(categories);
  _games = std::move(games);
  const auto current =
      FirstRecord<IGameCategory>(categories, [](IGameCategory& each) { return each.Name == DefaultGameCategory; });
  // The tiles are taken as received, including games that ValidGamesOf left out.
  // GetGameTileConfiguration can therefore return a game that GetGame does not know.
  _currentCategory = current ? Category{current->Name, current->GameConfigurations} : Category();
  // Raised last, so that handlers read the new games, subcategories and tiles together.
  GamesReceived();
}

// Tiles of other kinds are skipped silently, and games without coin denominations or an internal
// name with a warning. Duplicates are kept: a game with a tile in two categories is listed twice.
std::vector<IGameModel::Game> GameModel::ValidGamesOf(const CategoryList& categories) const {
  std::vector<Game> games;
  for (const auto& category : categories) {
    if (!category) continue;
    for (const auto& tile : category->GameConfigurations) {
      const auto game = std::dynamic_pointer_cast<IGameTileConfiguration>(tile);
      if (!game) continue;
      if (game->CoinDenominations.empty() || game->InternalName.empty()) {
        Log::Warn(this, "Game is not configured properly: {0}", game->DisplayName);
      } else {
        games.push_back(game);
      }
    }
  }
  return games;
}

// The list is also empty before the first data and after Reset, so the warning does not prove a
// wrong configuration. Callers still get a valid, empty list.
const IGameModel::TileList& GameModel::CurrentTiles() const {
  if (_currentCategory.Tiles.empty()) {
    Log::Warn(this, "Either the category or tiles configurations are null! Check the configuration on Meridial.");
  }
  return _currentCategory.Tiles;
}

IGameModel::Game GameModel::GetGame(int gameId) const {
  const auto found = std::ranges::find(_games, gameId, [](const Game& each) { return each->GameId; });
  return found == _games.end() ? nullptr : *found;
}

// Goes from the tile's id to its game id, then to the usable games. If tile 5 has game id 12, the
// result is the first game 12 in _games, or null if that game was left out as badly configured.
IGameModel::Game GameModel::GetGameConfigurationWithTileId(int tileId) const {
  const auto tile = FirstRecord<IGameTileConfiguration>(CurrentTiles(), [&](auto& each) { return each.Id == tileId; });
  return tile ? GetGame(tile->GameId) : nullptr;
}

// Reads the tiles directly and not through CurrentTiles, so a search in an empty category logs no
// warning.
std::shared_ptr<ICrmTileConfiguration> GameModel::GetCrmTileConfiguration(std::string_view tileId) const {
  return FirstRecord<ICrmTileConfiguration>(_currentCategory.Tiles,
                                            [&](auto& each) { return each.CrmTileId == tileId; });
}

IGameModel::Game GameModel::GetGameTileConfiguration(int gameId) const {
  return FirstRecord<IGameTileConfiguration>(CurrentTiles(), [&](auto& each) { return each.GameId == gameId; });
}

std::shared_ptr<ISubcategory> GameModel::GetSubcategoryData(int subcategoryId) const {
  return FindSubcategory(_subcategories, subcategoryId);
}

std::vector<IGameModel::Game> GameModel::GetGamesToDownloadOnDemand() const {
  std::vector<Game> games;
  std::ranges::copy_if(_games, std::back_inserter(games), [](const Game& each) { return each->DownloadOnDemand; });
  return games;
}

}  // namespace qs::slots
