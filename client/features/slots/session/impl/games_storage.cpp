/*
 * Keeps the games catalogue of the latest response and answers lookups by game id, tile id and
 * subcategory id. StoreGames filters and sorts the games, builds both indexes from that list, and
 * then stores the subcategories. The bet limits come from the same response and are worked out for
 * the player's current level at each call.
 */
#include "client/features/slots/session/impl/games_storage.h"

#include <algorithm>

#include "api/games/records.h"
#include "base/format.h"
#include "base/log/log.h"
#include "client/features/slots/user_level_storage.h"

namespace qs::slots {
namespace {

// Gives null for an unknown id. The game lookups pass that on to the caller, while
// GetSubcategoryData throws.
template <class T>
std::shared_ptr<T> FindById(const std::unordered_map<int, std::shared_ptr<T>>& records, int id) {
  const auto found = records.find(id);
  return found != records.end() ? found->second : nullptr;
}

}  // namespace

std::int64_t GamesStorage::CurrentMinBet() const {
  return BetRestrictions().GetMinBet(_userLevelStorage.UserLevel().Value());
}

std::int64_t GamesStorage::CurrentMaxBet() const {
  return BetRestrictions().GetMaxBet(_userLevelStorage.UserLevel().Value());
}

// Makes both bet limits throw until the first StoreGames, instead of reading an empty optional.
const BetRestrictionProvider& GamesStorage::BetRestrictions() const {
  if (!_betRestrictionProvider) throw InvalidOperationException("The games catalogue is not loaded yet.");
  return *_betRestrictionProvider;
}

GamesStorage::Game GamesStorage::GetGameDataByGameId(int gameId) const { return FindById(_gamesByGameId, gameId); }

GamesStorage::Game GamesStorage::GetGameDataByGameTileId(int tileId) const { return FindById(_gamesByTileId, tileId); }

GamesStorage::Subcategory GamesStorage::GetSubcategoryData(int subcategoryId) const {
  if (auto subcategory = FindById(_subcategories, subcategoryId)) return subcategory;
  throw KeyNotFoundException(Format("The catalogue has no subcategory {0}", subcategoryId));
}

// IndexGames reads the list that ListGames builds, so the order matters. If StoreSubcategories
// throws, the new games and bet limits are already in place.
void GamesStorage::StoreGames(std::shared_ptr<api::games::IGamesResponse> response) {
  _betRestrictionProvider = BetRestrictionProvider(response->BetRestrictions);
  ListGames(*response);
  IndexGames();
  StoreSubcategories(*response);
}

void GamesStorage::ListGames(api::games::IGamesResponse& response) {
  _games.clear();
  for (const auto& category : response.GameCategories) {
    if (!category) continue;
    for (const auto& entry : category->GamesConfig) {
      if (!entry || entry->ConfigType != api::games::ConfigTypeEnum::Game) continue;
      // The sort and IndexGames read these parts without a check, so a game lacking either must
      // not enter the list.
      if (const Game& game = entry->GameData; game && game->ProviderData && game->GameSetData) {
        _games.push_back(game);
      } else {
        Log::Warn(this, "Skipping a game without its provider or set data in the category {0}", category->Name);
      }
    }
  }
  // Stable, so games with the same id keep their catalogue order.
  std::ranges::stable_sort(_games, {}, [](const Game& game) { return game->ProviderData->GameId; });
}

void GamesStorage::IndexGames() {
  _gamesByGameId.clear();
  _gamesByTileId.clear();
  for (const Game& game : _games) {
    // A later duplicate wins: if two entries have the id 7, the lookup gives the second, while the
    // list keeps both.
    _gamesByGameId[game->ProviderData->GameId] = game;
    _gamesByTileId[game->GameSetData->SetGameId] = game;
  }
}

// Only those of the first category.
void GamesStorage::StoreSubcategories(api::games::IGamesResponse& response) {
  _subcategories.clear();
  // The map is already cleared, so without a first category each subcategory lookup throws.
  if (response.GameCategories.empty() || !response.GameCategories.front()) return;
  for (const Subcategory& each : response.GameCategories.front()->SubcategoriesData) {
    // Null entries are skipped. emplace reports false for an id that is already there.
    if (each && !_subcategories.emplace(each->SubcategoryId, each).second) {
      throw ArgumentException(Format("The catalogue lists the subcategory {0} twice", each->SubcategoryId));
    }
  }
}

}  // namespace qs::slots
