#pragma once

#include <cstdint>
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "api/games/forward.h"
#include "api/init/forward.h"
#include "base/event.h"
#include "base/object.h"

namespace qs::crm {
class ICrmTileDataReader;
}
namespace qs::jackpots {
class IJackpotGame;
}
namespace qs::missions {
struct Mission;
}
namespace qs::slots {
class ISlotMetaCounter;
}

namespace qs::lobby {

// A group of tiles. Groups are compared as objects, not by their ids.
using SubcategoryPtr = std::shared_ptr<api::init::ISubcategory>;

// A GameTile or a CrmTile.
class ILobbyTile : public Object {
 public:
  // The tile's index in the list of all lobby tiles when it was created.
  virtual int Id() const = 0;
  virtual bool ShouldShowInLobby() const = 0;
  virtual const std::string& InternalName() const = 0;
  // Null if the tile is in no group.
  virtual SubcategoryPtr GameTileGroupSubcategory() const = 0;
};

// Only an Enabled game can be played.
enum class GameTileStatus { Unknown, Enabled, Disabled, ComingSoon, ZarnelLocked, Locked };

class GameTile final : public ILobbyTile {
 public:
  using MissionPtr = std::shared_ptr<missions::Mission>;

  // The game data must have its ProviderData. The last two may be null.
  GameTile(int id, std::shared_ptr<api::games::IGameData> gameData,
           std::shared_ptr<api::init::IGameTileConfiguration> settings,
           std::shared_ptr<jackpots::IJackpotGame> jackpotSettings = nullptr,
           std::shared_ptr<slots::ISlotMetaCounter> slotMetaCounter = nullptr);

  // Each is raised by every call of its setter, even with the same value.
  Event<> DailyMissionUpdated;
  Event<> PersistenceMissionUpdated;
  Event<> JackpotSettingsUpdated;

  std::string Theme;  // of the jackpot bar; empty without jackpots

  int Id() const override { return _id; }
  bool ShouldShowInLobby() const override;
  const std::string& InternalName() const override;
  SubcategoryPtr GameTileGroupSubcategory() const override { return _subcategory; }

  const std::shared_ptr<api::games::IGameData>& GameData() const { return _gameData; }
  const std::shared_ptr<api::init::IGameTileConfiguration>& GameTileSettings() const { return _settings; }
  // These four may be null.
  const std::shared_ptr<jackpots::IJackpotGame>& JackpotSettings() const { return _jackpotSettings; }
  const std::shared_ptr<slots::ISlotMetaCounter>& SlotMetaCounter() const { return _slotMetaCounter; }
  const MissionPtr& DailyMission() const { return _dailyMission; }
  const MissionPtr& PersistenceMission() const { return _persistenceMission; }
  GameTileStatus Status() const { return _status; }
  // Fixed values for the jackpot bar, and their tier types. The two lists may differ in length.
  const std::optional<std::vector<std::int64_t>>& PlaceholderTickers() const { return _placeholderTickers; }
  const std::optional<std::vector<std::string>>& PlaceholderTickerTypes() const { return _placeholderTickerTypes; }

  void SetGameTileFixedJackpotTickerTypes(std::vector<std::string> types) {
    _placeholderTickerTypes = std::move(types);
  }
  void SetGameTileFixedJackpotTickers(std::vector<std::int64_t> values) { _placeholderTickers = std::move(values); }
  void SetGameTileGroupSubcategory(SubcategoryPtr subcategory) { _subcategory = std::move(subcategory); }
  void SetJackpotSettings(std::shared_ptr<jackpots::IJackpotGame> settings);
  // Computes the status. Raises no event.
  void SetZarnelPoints(std::int64_t points);
  void SetPersistenceMission(MissionPtr mission);
  void SetDailyMission(MissionPtr mission);

  // Copies everything except the listeners and the status.
  std::shared_ptr<GameTile> CloneWithId(int id) const;

 private:
  const int _id;
  const std::shared_ptr<api::games::IGameData> _gameData;
  const std::shared_ptr<api::init::IGameTileConfiguration> _settings;
  std::shared_ptr<jackpots::IJackpotGame> _jackpotSettings;
  const std::shared_ptr<slots::ISlotMetaCounter> _slotMetaCounter;
  MissionPtr _dailyMission;
  MissionPtr _persistenceMission;
  GameTileStatus _status = GameTileStatus::Unknown;
  SubcategoryPtr _subcategory;
  std::optional<std::vector<std::int64_t>> _placeholderTickers;
  std::optional<std::vector<std::string>> _placeholderTickerTypes;
};

// A tile that rotates the images of CRMs. It is shown only while a CRM is stored for it.
class CrmTile final : public ILobbyTile {
 public:
  CrmTile(int id, std::shared_ptr<api::init::ICrmTileConfiguration> configuration,
          const crm::ICrmTileDataReader& crmTileDataReader)
      : _id(id), _configuration(std::move(configuration)), _crmTileDataReader(crmTileDataReader) {}

  int Id() const override { return _id; }
  bool ShouldShowInLobby() const override;
  const std::string& InternalName() const override { return CrmTileId(); }
  SubcategoryPtr GameTileGroupSubcategory() const override { return nullptr; }

  const std::string& CrmTileId() const;
  int MaxCrms() const;
  int ScrollInterval() const;  // seconds between two rotations

 private:
  const int _id;
  const std::shared_ptr<api::init::ICrmTileConfiguration> _configuration;
  const crm::ICrmTileDataReader& _crmTileDataReader;
};

using LobbyTileList = std::vector<std::shared_ptr<ILobbyTile>>;
using GameTileList = std::vector<std::shared_ptr<GameTile>>;

}  // namespace qs::lobby
