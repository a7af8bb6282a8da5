/*
 * Works out whether a tile is shown and which status a game has, and stores what others push into
 * a tile. The status changes only in SetZarnelPoints, so a new or cloned GameTile stays Unknown
 * until that call. The mission and jackpot setters store first and raise their event afterwards,
 * so a listener that reads the tile gets the new value. A CrmTile keeps no such state and asks its
 * reader on each call.
 */
#include "client/features/lobby/data/lobby_tile.h"

#include "api/games/records.h"
#include "api/init/records.h"
#include "client/features/crm/crm_tile_model.h"

namespace qs::lobby {
namespace {

constexpr std::string_view kHiddenSubstatus = "hidden";
constexpr std::string_view kComingSoonSubstatus = "coming_soon";
constexpr std::string_view kEnabledStatus = "enabled";

// The order of the checks decides when several apply: a locked game marked as coming soon is
// ComingSoon, and a locked game that also needs points is Locked. With 5000 points required, 4999
// give ZarnelLocked and 5000 give Enabled.
GameTileStatus StatusOf(const api::init::IGameTileConfiguration* settings, std::int64_t zarnelPoints) {
  if (!settings) return GameTileStatus::Disabled;
  if (settings->Substatus == kComingSoonSubstatus) return GameTileStatus::ComingSoon;
  if (settings->Status != kEnabledStatus) return GameTileStatus::Locked;
  if (settings->ZarnelRequired > 0 && zarnelPoints < settings->ZarnelRequired) return GameTileStatus::ZarnelLocked;
  return GameTileStatus::Enabled;
}

}  // namespace

GameTile::GameTile(int id, std::shared_ptr<api::games::IGameData> gameData,
                   std::shared_ptr<api::init::IGameTileConfiguration> settings,
                   std::shared_ptr<jackpots::IJackpotGame> jackpotSettings,
                   std::shared_ptr<slots::ISlotMetaCounter> slotMetaCounter)
    : _id(id),
      _gameData(std::move(gameData)),
      _settings(std::move(settings)),
      _jackpotSettings(std::move(jackpotSettings)),
      _slotMetaCounter(std::move(slotMetaCounter)) {}

// A tile without settings is shown, although its status becomes Disabled.
bool GameTile::ShouldShowInLobby() const { return !_settings || _settings->Substatus != kHiddenSubstatus; }
const std::string& GameTile::InternalName() const { return _gameData->ProviderData->InternalName; }

void GameTile::SetJackpotSettings(std::shared_ptr<jackpots::IJackpotGame> settings) {
  _jackpotSettings = std::move(settings);
  JackpotSettingsUpdated();
}

void GameTile::SetZarnelPoints(std::int64_t points) { _status = StatusOf(_settings.get(), points); }

void GameTile::SetPersistenceMission(MissionPtr mission) {
  _persistenceMission = std::move(mission);
  PersistenceMissionUpdated();
}

void GameTile::SetDailyMission(MissionPtr mission) {
  _dailyMission = std::move(mission);
  DailyMissionUpdated();
}

// The clone shares the game data, settings, missions and group with this tile by pointer, while
// the placeholder lists are copied.
std::shared_ptr<GameTile> GameTile::CloneWithId(int id) const {
  auto clone = Make<GameTile>(id, _gameData, _settings, _jackpotSettings, _slotMetaCounter);
  clone->Theme = Theme;
  clone->_dailyMission = _dailyMission;
  clone->_persistenceMission = _persistenceMission;
  clone->_placeholderTickers = _placeholderTickers;
  clone->_placeholderTickerTypes = _placeholderTickerTypes;
  clone->_subcategory = _subcategory;
  return clone;
}

bool CrmTile::ShouldShowInLobby() const { return _crmTileDataReader.ContainsAnyCrmForTile(CrmTileId()); }
const std::string& CrmTile::CrmTileId() const { return _configuration->CrmTileId; }
int CrmTile::MaxCrms() const { return _configuration->MaxCrms; }
int CrmTile::ScrollInterval() const { return _configuration->ScrollInterval; }

}  // namespace qs::lobby
