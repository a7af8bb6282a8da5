/*
 * Declares the store of the games catalogue: a sorted list, two maps that share the list's game
 * objects, and the subcategories, all replaced by StoreGames. The redirect game id is independent
 * of the catalogue and survives a new one.
 */
#pragma once

#include <optional>
#include <unordered_map>

#include "base/container.h"
#include "client/features/slots/games_storage.h"
#include "client/features/slots/player/bet_restriction_provider.h"

namespace qs::slots {

class IUserLevelStorage;

class GamesStorage final : public Object, public IGamesStorage {
 public:
  using Game = std::shared_ptr<api::games::IGameData>;
  using Subcategory = std::shared_ptr<api::games::ISubcategoryData>;

  // Returns the list itself, so the next StoreGames changes it under a caller who keeps the
  // reference or an iterator.
  const std::vector<Game>& Games() const override { return _games; }
  collections::IBindableProperty<int>& RedirectGameId() override { return _redirectGameId; }
  std::int64_t CurrentMinBet() const override;
  std::int64_t CurrentMaxBet() const override;
  Game GetGameDataByGameId(int gameId) const override;
  Game GetGameDataByGameTileId(int tileId) const override;
  Subcategory GetSubcategoryData(int subcategoryId) const override;
  void StoreGames(std::shared_ptr<api::games::IGamesResponse> response) override;
  void SetRedirectGameId(int gameId) override { _redirectGameId.Set(gameId); }

 private:
  const BetRestrictionProvider& BetRestrictions() const;
  void ListGames(api::games::IGamesResponse& response);
  void IndexGames();
  void StoreSubcategories(api::games::IGamesResponse& response);

  IUserLevelStorage& _userLevelStorage = Inject<IUserLevelStorage>();
  // Has no value until the first StoreGames.
  std::optional<BetRestrictionProvider> _betRestrictionProvider;
  // Sorted by game id, and each entry has provider and set data.
  std::vector<Game> _games;
  std::unordered_map<int, Game> _gamesByGameId;
  // The key is the SetGameId of the set data.
  std::unordered_map<int, Game> _gamesByTileId;
  std::unordered_map<int, Subcategory> _subcategories;
  collections::MutableBindableProperty<int> _redirectGameId;
};

}  // namespace qs::slots
