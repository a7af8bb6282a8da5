/*
 * Builds the lobby's tiles from the game configuration and keeps their jackpots, tickers, wallet
 * points, missions and groups up to date. Initialise creates the tiles and pulls the current state
 * into them; the events subscribed to in the constructor later push changes through the same kind
 * of Update methods. Tiles of a group can be exchanged, so the tiles on show are in _lobbyTiles,
 * the ones first made in _gameTiles and the exchanged ones in _placedTiles. Content updates reach
 * all their game tiles through TilesToUpdate, whereas groups are formed only from the tiles on
 * show.
 */
#include "client/features/lobby/data/impl/lobby_tiles_provider.h"

#include <algorithm>

#include "api/games/records.h"
#include "api/init/records.h"
#include "api/shared/records.h"
#include "base/log/log.h"
#include "base/text.h"
#include "client/core/account/current_user_info_model.h"
#include "client/features/jackpots/jackpot_game.h"
#include "client/features/jackpots/jackpots_model.h"
#include "client/features/jackpots/top_tier_jackpot_model.h"
#include "client/features/lobby/data/impl/jackpot_tickers_provider.h"
#include "client/features/missions/mission.h"
#include "client/features/missions/mission_chase_model.h"
#include "client/features/missions/missions_model.h"
#include "client/features/missions/persistence_extensions.h"
#include "client/features/persistence_missions/persistence_model.h"
#include "client/features/rewards/uncollected/uncollected_rewards_model.h"
#include "client/features/seasons/tournaments/leaderboard_model.h"
#include "client/features/slots/game_model.h"
#include "client/features/slots/games_storage.h"
#include "client/features/slots/meta/slot_meta_provider.h"
#include "client/features/wallet/wallet_model.h"

namespace qs::lobby {
namespace {

using api::init::IGameTileConfiguration;

constexpr const char* kGenericTheme = "Generic";

int GameIdOf(const std::shared_ptr<GameTile>& tile) { return tile->GameTileSettings()->GameId; }

// Being complete is not enough: an uncollected reward must also be linked to one of the mission's
// objectives. No mission gives false.
bool AwaitsCollection(const std::shared_ptr<missions::Mission>& mission,
                      const std::vector<std::shared_ptr<rewards::IUncollectedReward>>& rewards) {
  if (!mission || !missions::MissionExtensions::IsComplete(mission)) return false;
  return std::ranges::any_of(mission->Objectives, [&](const auto& objective) {
    return std::ranges::any_of(rewards, [&](const auto& reward) { return reward->LinkedId == objective->InstanceId; });
  });
}

}  // namespace

// The handlers stay subscribed after a Reset. The tile lists are empty then, so there are no tiles
// to change until Initialise runs again.
LobbyTilesProvider::LobbyTilesProvider() {
  _missions.MissionsUpdatedPostprocess += {this, &LobbyTilesProvider::UpdateMissions};
  _zarnelWallet.DisplayBalance().OnChange += {this, &LobbyTilesProvider::UpdateStatuses};
  _tickers.AvailableJackpotTickersUpdated += {this, &LobbyTilesProvider::UpdateTickers};
  Inject<seasons::ILeaderboardModel>().LeaderboardStarted += {this, &LobbyTilesProvider::UpdateTopTierJackpots};
  _gameModel.GamesReceived += {this, &LobbyTilesProvider::UpdateGroups};
}

void LobbyTilesProvider::Reset() {
  _lobbyTiles.clear();
  _gameTiles.clear();
  _groups.clear();
  // Initialise keeps the switches, so a disabled group stays disabled when the tiles are rebuilt,
  // but not after a Reset.
  _groupSwitches.clear();
  _placedTiles.clear();
  _isInitialised.Set(false);
}

// The tiles must exist before the updates, which walk the tile lists. UpdateGroups comes last
// because it sets _isInitialised, and the tiles should be complete by then. Top-tier jackpots need
// no step here, since AddGameTile has already looked them up.
void LobbyTilesProvider::Initialise() {
  CreateTiles();
  UpdateTickers();
  UpdateStatuses(_zarnelWallet.DisplayBalance().Value());
  UpdateMissions();
  UpdateGroups();
  TilesCreated();
}

void LobbyTilesProvider::CreateTiles() {
  _lobbyTiles.clear();
  _groups.clear();
  _placedTiles.clear();
  bool hasSeenGame = false;
  for (const auto& each : _gameModel.CurrentCategoryTiles()) {
    if (const auto game = std::dynamic_pointer_cast<IGameTileConfiguration>(each)) {
      hasSeenGame = true;
      AddGameTile(game);
    } else if (const auto crm = std::dynamic_pointer_cast<api::init::ICrmTileConfiguration>(each)) {
      // CRM tiles are taken only from before the first game. A game counts for this even if
      // AddGameTile then leaves it out.
      if (!hasSeenGame) _lobbyTiles.push_back(Make<CrmTile>(NextTileId(), crm, _crmTiles));
    }
  }
  _gameTiles = CurrentGameTiles();
}

void LobbyTilesProvider::AddGameTile(const std::shared_ptr<IGameTileConfiguration>& settings) {
  const auto game = _gameModel.GetGame(settings->GameId);
  const auto gameData = game ? _gamesStorage.GetGameDataByGameId(settings->GameId) : nullptr;
  // A game that is left out uses up no id, so the ids have no gaps. The log names the lookup that
  // failed: GameConfiguration if GetGame found nothing, otherwise GameData.
  if (!gameData) {
    return Log::Warn(this,
                     "{0} is null for gameId: {1} and gameTileId: {2} It may be due to CoinDenominations being empty.",
                     game ? "GameData" : "GameConfiguration", settings->GameId, settings->Id);
  }
  const auto tile = Make<GameTile>(NextTileId(), gameData, settings, nullptr, MetaCounterOf(*gameData));
  ChooseJackpot(*tile, game);
  _lobbyTiles.push_back(tile);
}

std::shared_ptr<slots::ISlotMetaCounter> LobbyTilesProvider::MetaCounterOf(api::games::IGameData& game) {
  const auto& meta = game.ProviderData->Meta;
  // With the account id 42, a key "spins_{id}" becomes "spins_42", so the counter is looked up for
  // this account.
  return meta ? _slotMeta.GetCounter(meta->Type, ReplaceAll(meta->Key, "{id}", _user.GameAccountId())) : nullptr;
}

void LobbyTilesProvider::ChooseJackpot(GameTile& tile, const std::shared_ptr<IGameTileConfiguration>& game) {
  if (TrySetTopTierJackpot(tile, game)) return;
  auto jackpot = _jackpots.TryGetGame(game->GameId);
  // One jackpot type "single" is enough to leave the tile without jackpot settings, even if the
  // game has other types too.
  if (!jackpot || std::ranges::count(jackpot->Types(), "single") > 0) return;
  tile.Theme = game->Theme.empty() ? kGenericTheme : game->Theme;
  tile.SetJackpotSettings(std::move(jackpot));
}

// Changes nothing if there is no top-tier jackpot, so the tile keeps the theme and jackpot that it
// had.
bool LobbyTilesProvider::TrySetTopTierJackpot(GameTile& tile, const std::shared_ptr<IGameTileConfiguration>& game) {
  auto topTier = _topTierJackpot.GetTopTierJackpotGameDecorator(game);
  if (!topTier) return false;
  tile.Theme = jackpots::ITopTierJackpotModel::TopTierJackpotThemeName;
  tile.SetJackpotSettings(std::move(topTier));
  return true;
}

// Searches the tiles as Initialise made them, so a tile is still found after a clone has replaced
// it in the lobby. If several tiles show the same game, the first one is returned.
std::shared_ptr<GameTile> LobbyTilesProvider::GetGameTile(int gameId) const {
  const auto found = std::ranges::find(_gameTiles, gameId, GameIdOf);
  return found == _gameTiles.end() ? nullptr : *found;
}

GameTileList LobbyTilesProvider::CurrentGameTiles() const {
  GameTileList tiles;
  for (const auto& each : _lobbyTiles) {
    if (auto tile = std::dynamic_pointer_cast<GameTile>(each)) tiles.push_back(std::move(tile));
  }
  return tiles;
}

GameTileList LobbyTilesProvider::TilesToUpdate() const {
  GameTileList tiles = _gameTiles;
  for (const auto& [tile, subcategoryId] : _placedTiles) {
    // A placed tile can also be one of the original tiles, as when a group is merely reordered.
    // The check keeps it from being listed twice.
    if (std::ranges::find(tiles, tile) == tiles.end()) tiles.push_back(tile);
  }
  return tiles;
}

// Tiles whose game has no fixed tickers are left as they are, not cleared.
void LobbyTilesProvider::UpdateTickers() {
  for (const auto& tile : TilesToUpdate()) {
    IGameTileConfiguration& settings = *tile->GameTileSettings();
    if (settings.SpritesheetName.empty()) {
      Log::Warn(this, "Spritesheet name is null or empty for game: {0} {1}", settings.GameId, settings.InternalName);
    } else if (const auto* tickers = _tickers.TryGetConfiguredJackpotTickersForGame(settings.SpritesheetName)) {
      tile->SetGameTileFixedJackpotTickerTypes(tickers->GameTileJackpotTickerTypes);
      tile->SetGameTileFixedJackpotTickers(tickers->GameTileJackpotTickerValues);
    }
  }
}

void LobbyTilesProvider::UpdateStatuses(std::int64_t zarnelPoints) {
  for (const auto& tile : TilesToUpdate()) tile->SetZarnelPoints(zarnelPoints);
}

void LobbyTilesProvider::UpdateMissions() {
  UpdateDailyMissions();
  UpdatePersistenceMissions();
}

void LobbyTilesProvider::UpdateDailyMissions() {
  missions::MissionList daily = _missions.DailyMissions();
  // Added behind the daily missions, so a daily mission wins if both are valid for a game.
  if (_missionChase.HasValidMissionChase()) daily.push_back(_missionChase.CurrentMissionChase());
  for (const auto& tile : TilesToUpdate()) {
    const auto found = std::ranges::find_if(
        daily, [&](const auto& each) { return missions::MissionExtension::IsValidForGameId(each, GameIdOf(tile)); });
    // Null takes away a mission that no longer applies.
    tile->SetDailyMission(found == daily.end() ? nullptr : *found);
  }
}

void LobbyTilesProvider::UpdatePersistenceMissions() {
  using missions::PersistenceExtensions;
  const missions::MissionSeq active(_persistence.AllActivePersistenceMissions());
  const auto rewards =
      PersistenceExtensions::FilterByActivePersistenceMissions(_uncollectedRewards.UncollectedRewards(), active)
          .ToVector();
  for (const auto& tile : TilesToUpdate()) {
    const auto mission = PersistenceExtensions::GetCurrentPersistenceMissionForGame(active, GameIdOf(tile));
    // A complete mission is hidden while its reward waits to be collected. Without such a reward
    // it stays on the tile.
    tile->SetPersistenceMission(AwaitsCollection(mission, rewards) ? nullptr : mission);
  }
}

void LobbyTilesProvider::UpdateTopTierJackpots() {
  for (const auto& tile : TilesToUpdate()) TrySetTopTierJackpot(*tile, tile->GameTileSettings());
}

// Every game update brings new subcategory objects. Each tile is assigned again, so that the tiles of a group keep
// sharing one object.
void LobbyTilesProvider::UpdateGroups() {
  _groups.clear();
  // Replaced tiles are passed over, so each group lists only tiles on show, in lobby order.
  // UpdateGameTilesInSubCategory relies on that order.
  for (const auto& tile : CurrentGameTiles()) {
    const SubcategoryPtr group = GroupOf(tile);
    tile->SetGameTileGroupSubcategory(group);
    if (group) _groups.try_emplace(group->AssetId, Group{group->SubcategoryId}).first->second.Tiles.push_back(tile);
  }
  // Set after the groups are filled, because listeners may ask for them at once.
  _isInitialised.Set(true);
}

SubcategoryPtr LobbyTilesProvider::GroupOf(const std::shared_ptr<GameTile>& tile) const {
  const auto placed = _placedTiles.find(tile);
  // The group that a tile was put into takes precedence: if the configuration says 3 but the tile
  // was placed in group 7, the id is 7.
  const std::optional<int> id = placed == _placedTiles.end() ? tile->GameTileSettings()->SubcategoryId : placed->second;
  const SubcategoryPtr group = id ? _gameModel.GetSubcategoryData(*id) : nullptr;
  if (!group) return nullptr;
  const auto toggle = _groupSwitches.find(group->AssetId);
  return toggle == _groupSwitches.end() || toggle->second ? group : nullptr;
}

GameTileList LobbyTilesProvider::GetGameTilesInSubCategory(const std::string& assetId) const {
  const auto found = _groups.find(assetId);
  return found == _groups.end() ? GameTileList() : found->second.Tiles;
}

void LobbyTilesProvider::UpdateGameTilesInSubCategory(const std::string& assetId, GameTileList tiles) {
  const auto group = _groups.find(assetId);
  // Tiles are exchanged one for one, so a list of a different length cannot be used.
  if (group == _groups.end() || group->second.Tiles.size() != tiles.size()) return;
  const GameTileList previous = std::exchange(group->second.Tiles, tiles);
  // Erased before the new tiles are recorded, because a tile can be in both lists. The other way
  // round, its new entry would be lost.
  for (const auto& each : previous) _placedTiles.erase(each);

  // Finds the places by the tiles in them, because after an earlier reordering a tile's id is no longer its index.
  std::size_t index = 0;
  for (auto& place : _lobbyTiles) {
    // The previous tiles are in lobby order, so one pass is enough. Say places 2 and 5 hold tiles
    // 20 and 50, and the new list is 50, 20. Place 2 takes 50; place 5 still holds 50, which
    // matches previous[1], and takes 20.
    if (index == tiles.size() || place != previous[index]) continue;
    const auto& tile = tiles[index++];
    place = tile;
    tile->SetZarnelPoints(_zarnelWallet.DisplayBalance().Value());  // a clone has no status yet
    _placedTiles[tile] = group->second.SubcategoryId;
  }
}

// Only records the choice. The groups follow when UpdateGroups next runs, in Initialise or after
// GamesReceived.
void LobbyTilesProvider::ToggleGameTilesSubCategory(const std::string& assetId, bool isEnabled) {
  _groupSwitches[assetId] = isEnabled;
}

}  // namespace qs::lobby
