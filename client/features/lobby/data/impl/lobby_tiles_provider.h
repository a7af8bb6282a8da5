/*
 * Declares the lobby's source of tiles, which is both the provider that others drive and the
 * reader through which they see the tiles. Initialise has to run before there are tiles to read,
 * and Reset empties the lists again. In between, the tiles are shared objects that the private
 * Update methods change in place, so whoever holds a tile sees its new state without asking for it
 * again.
 */
#pragma once

#include <map>

#include "base/container.h"
#include "client/core/wiring/model.h"
#include "client/features/lobby/data/lobby_tiles_provider.h"

namespace qs::account {
class ICurrentUserInfoModel;
}
namespace qs::jackpots {
class IJackpotsModel;
class ITopTierJackpotModel;
}  // namespace qs::jackpots
namespace qs::missions {
class IMissionChaseModel;
class IMissionsModel;
}  // namespace qs::missions
namespace qs::persistence_missions {
class IPersistenceModel;
}
namespace qs::rewards {
class IUncollectedRewardsModel;
}
namespace qs::slots {
class IGameModel;
class IGamesStorage;
class ISlotMetaProvider;
}  // namespace qs::slots
namespace qs::wallet {
class IZarnelWalletModel;
}

namespace qs::lobby {

class JackpotTickersProvider;

// The reader is a private base, so other classes reach the full tile lists only through
// GameTilesData.
class LobbyTilesProvider final : public Model, public ILobbyTilesProvider, private IGameTilesDataReader {
 public:
  LobbyTilesProvider();
  void Reset() override;

  collections::IBindableProperty<bool>& GameTilesDataInitialised() override { return _isInitialised; }
  // The lists behind the reader are live, so Initialise, Reset or an exchange of tiles can change
  // them while a caller is using them.
  const IGameTilesDataReader& GameTilesData() const override { return *this; }
  void Initialise() override;
  // Returns null if no tile was made for the game.
  std::shared_ptr<GameTile> GetGameTile(int gameId) const override;
  // Returns a copy, which is empty if the group has no tiles.
  GameTileList GetGameTilesInSubCategory(const std::string& assetId) const override;
  // The new tiles take over the places of the group's present tiles, in the given order.
  void UpdateGameTilesInSubCategory(const std::string& assetId, GameTileList tiles) override;
  void ToggleGameTilesSubCategory(const std::string& assetId, bool isEnabled) override;

 private:
  struct Group {
    // Kept here so that a placed tile can be recorded under the id of its new group.
    int SubcategoryId = 0;
    GameTileList Tiles;  // in lobby order
  };

  const LobbyTileList& LobbyTiles() const override { return _lobbyTiles; }
  const GameTileList& GameTiles() const override { return _gameTiles; }
  GameTileList GetGameTilesBySubCategory(const std::string& assetId) const override {
    return GetGameTilesInSubCategory(assetId);
  }

  void CreateTiles();
  void AddGameTile(const std::shared_ptr<api::init::IGameTileConfiguration>& settings);
  std::shared_ptr<slots::ISlotMetaCounter> MetaCounterOf(api::games::IGameData& game);
  void ChooseJackpot(GameTile& tile, const std::shared_ptr<api::init::IGameTileConfiguration>& game);
  // Returns whether the game has a top-tier jackpot, so that ChooseJackpot can fall back to
  // another one.
  bool TrySetTopTierJackpot(GameTile& tile, const std::shared_ptr<api::init::IGameTileConfiguration>& game);
  // This is the index at which the tile will be added, so each tile must be in _lobbyTiles before
  // the next id is taken.
  int NextTileId() const { return static_cast<int>(_lobbyTiles.size()); }

  // The game tiles of the lobby, and the ones that they replaced.
  GameTileList TilesToUpdate() const;
  // Collected afresh from _lobbyTiles, so tiles that were exchanged since Initialise are included.
  GameTileList CurrentGameTiles() const;
  void UpdateTickers();
  void UpdateStatuses(std::int64_t zarnelPoints);
  void UpdateMissions();
  void UpdateDailyMissions();
  void UpdatePersistenceMissions();
  void UpdateTopTierJackpots();
  void UpdateGroups();
  // Returns null if the tile names no subcategory, the subcategory is unknown or its group is
  // switched off.
  SubcategoryPtr GroupOf(const std::shared_ptr<GameTile>& tile) const;

  slots::IGameModel& _gameModel = Inject<slots::IGameModel>();
  slots::IGamesStorage& _gamesStorage = Inject<slots::IGamesStorage>();
  jackpots::IJackpotsModel& _jackpots = Inject<jackpots::IJackpotsModel>();
  missions::IMissionsModel& _missions = Inject<missions::IMissionsModel>();
  missions::IMissionChaseModel& _missionChase = Inject<missions::IMissionChaseModel>();
  persistence_missions::IPersistenceModel& _persistence = Inject<persistence_missions::IPersistenceModel>();
  jackpots::ITopTierJackpotModel& _topTierJackpot = Inject<jackpots::ITopTierJackpotModel>();
  wallet::IZarnelWalletModel& _zarnelWallet = Inject<wallet::IZarnelWalletModel>();
  rewards::IUncollectedRewardsModel& _uncollectedRewards = Inject<rewards::IUncollectedRewardsModel>();
  JackpotTickersProvider& _tickers = Inject<JackpotTickersProvider>();
  account::ICurrentUserInfoModel& _user = Inject<account::ICurrentUserInfoModel>();
  slots::ISlotMetaProvider& _slotMeta = Inject<slots::ISlotMetaProvider>();
  crm::ICrmTileDataReader& _crmTiles = Inject<crm::ICrmTileDataReader>();

  // An exchange changes which tile is in a place, but not the number of places.
  LobbyTileList _lobbyTiles;
  GameTileList _gameTiles;               // as Initialise made them, also after some were replaced in the lobby
  std::map<std::string, Group> _groups;  // by asset id
  // By asset id. A group without an entry counts as enabled.
  std::map<std::string, bool> _groupSwitches;
  // The subcategory id of each tile that was put into a group by hand. Its configuration may name another one.
  std::map<std::shared_ptr<GameTile>, int> _placedTiles;
  collections::MutableBindableProperty<bool> _isInitialised;
};

}  // namespace qs::lobby
