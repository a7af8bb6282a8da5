/*
 * Declares the builder of the missions screen's model. Each Create call reads the injected models
 * afresh, and the Add methods write their results into the model passed to them. The factory keeps
 * no result of its own between calls, so a change in the game's state shows up only in a newly
 * created model.
 */
#pragma once

#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "base/container.h"
#include "client/features/missions/screen/mission_view_models.h"

namespace qs::app {
class IAlarmScheduler;
class IApplicationModel;
class IFeatureFlagsModel;
class IServerTimeProvider;
class ITimeManager;
}  // namespace qs::app
namespace qs::charms {
class ICharmsBoostRewardsMultiplierModel;
}
namespace qs::collectables {
class ILabOverdriveModel;
}
namespace qs::lobby {
class ILobbyTilesProvider;
}
namespace qs::rewards {
class IUncollectedRewardsModel;
}
namespace qs::slots {
class ICurrentGameSession;
class IGameModel;
}  // namespace qs::slots
namespace qs::wallet {
class IDiamondTradeModel;
class IWalletsModel;
}  // namespace qs::wallet

namespace qs::missions {

class IMissionChaseModel;
class IMissionsModel;

// Collects what the missions screen shows.
class MissionsViewModelFactory {
 public:
  // The countdowns already run, and the icons are loading. The caller disposes them.
  MissionsViewModel Create() const;

 private:
  using MissionPtr = std::shared_ptr<Mission>;
  using ActiveObjectivePtr = std::shared_ptr<ActiveObjective>;
  using TradeButtons = std::optional<wallet::DiamondTradeButtonsViewModel>;

  // These two return whether all objectives of such a mission are completed.
  bool AddDailyMissions(MissionsViewModel& model) const;
  // Also false if there is no premium mission.
  bool AddPremiumMission(MissionsViewModel& model) const;
  void AddMissionChase(MissionsViewModel& model) const;
  // Does nothing unless the current chase has expired, whereas AddMissionChase does nothing once
  // it has.
  void AddExpiredMissionChase(MissionsViewModel& model) const;
  void AddFrenzyMission(MissionsViewModel& model) const;
  void AddPersistenceMissions(MissionsViewModel& model) const;
  // Shares the list of persistence missions in the model, so its position in Create decides the
  // order.
  void AddLabOverdriveMission(MissionsViewModel& model) const;
  // Calls makeTimer once if the mission is added, and not at all otherwise.
  template <class MakeTimer>
  void AddPersistenceMission(MissionsViewModel& model, const MissionPtr& mission,
                             const rewards::UncollectedRewardSeq& uncollected, MakeTimer makeTimer) const;
  // The objective must be the instance stored in the model, because it becomes the key of the
  // timer.
  void AddTimedObjective(MissionsViewModel& model, const ActiveObjectivePtr& objective) const;

  // Needs an objective that is not null.
  ActiveObjectivePtr MakeActiveObjective(const Mission& mission, std::shared_ptr<Objective> objective) const;
  // Leaves out games that cannot be resolved, so the result may be empty even if the mission has
  // ids.
  std::vector<std::shared_ptr<GameInfo>> GetGames(const Mission& mission) const;
  // True for a game that the lobby has no tile for.
  bool IsGameLocked(int gameId) const;
  TradeButtons OfferPremiumMission() const;
  // Empty if retrying is off, has no cost, or diamonds are not enabled. A balance that is too low
  // still gives an offer.
  TradeButtons OfferMissionChase(const Mission& chase) const;

  // Creates the GameInfo objects.
  Container& _container = Inject<Container>();
  IMissionsModel& _missions = Inject<IMissionsModel>();
  IMissionChaseModel& _missionChase = Inject<IMissionChaseModel>();
  app::IAlarmScheduler& _alarms = Inject<app::IAlarmScheduler>();
  // Gives the time for the availability check; the timers get _serverTime instead.
  app::IApplicationModel& _application = Inject<app::IApplicationModel>();
  app::IFeatureFlagsModel& _featureFlags = Inject<app::IFeatureFlagsModel>();
  app::IServerTimeProvider& _serverTime = Inject<app::IServerTimeProvider>();
  app::ITimeManager& _timeManager = Inject<app::ITimeManager>();
  charms::ICharmsBoostRewardsMultiplierModel& _charms = Inject<charms::ICharmsBoostRewardsMultiplierModel>();
  collectables::ILabOverdriveModel& _labOverdrive = Inject<collectables::ILabOverdriveModel>();
  // Decides only whether a game is locked. The tile configuration comes from _games.
  lobby::ILobbyTilesProvider& _lobbyTiles = Inject<lobby::ILobbyTilesProvider>();
  rewards::IUncollectedRewardsModel& _uncollectedRewards = Inject<rewards::IUncollectedRewardsModel>();
  slots::ICurrentGameSession& _currentGame = Inject<slots::ICurrentGameSession>();
  slots::IGameModel& _games = Inject<slots::IGameModel>();
  wallet::IDiamondTradeModel& _diamondTrade = Inject<wallet::IDiamondTradeModel>();
  wallet::IWalletsModel& _wallets = Inject<wallet::IWalletsModel>();
};

}  // namespace qs::missions
