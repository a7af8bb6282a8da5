#pragma once

#include <cstdint>
#include <memory>
#include <vector>

#include "api/games/forward.h"
#include "base/collections/bindable_property.h"

namespace qs::api::games {
struct GamesResponse;
struct SubcategoryData;
}  // namespace qs::api::games

namespace qs::slots {

// The backend's catalogue of slot games. The lobby's tiles are in IGameModel.
class IGamesStorage {
 public:
  virtual ~IGamesStorage() = default;

  // Sorted by game id; each has its ProviderData and GameSetData. Empty until the catalogue is loaded.
  virtual const std::vector<std::shared_ptr<api::games::IGameData>>& Games() const = 0;
  // The game that a deep link asks for.
  virtual collections::IBindableProperty<int>& RedirectGameId() = 0;
  // The bets that the player's level allows. These throw until the catalogue is loaded.
  virtual std::int64_t CurrentMinBet() const = 0;
  virtual std::int64_t CurrentMaxBet() const = 0;

  // These return null if there is no such game.
  virtual std::shared_ptr<api::games::IGameData> GetGameDataByGameId(int gameId) const = 0;
  virtual std::shared_ptr<api::games::IGameData> GetGameDataByGameTileId(int tileId) const = 0;
  // Throws KeyNotFoundException for an unknown id.
  virtual std::shared_ptr<const api::games::SubcategoryData> GetSubcategoryData(int subcategoryId) const = 0;

  // Replaces the whole catalogue.
  virtual void StoreGames(std::shared_ptr<const api::games::GamesResponse> response) = 0;
  virtual void SetRedirectGameId(int gameId) = 0;
};

}  // namespace qs::slots
