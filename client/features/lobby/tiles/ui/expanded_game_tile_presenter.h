/*
 * Ties the expanded tile's view to the mission, reward and game services. Events of the view start
 * and stop the following of a tile; events of the tile refresh the mission panel and the badges in
 * between. _gameTile is the state they share and tells whether a tile is being followed.
 */
#pragma once

#include <memory>

#include "base/container.h"
#include "client/features/lobby/tiles/expanded_game_tile_view.h"
#include "client/gui/views/base_presenter.h"

namespace qs::app {
// Declarations are enough here, as the class holds these types by reference or shared pointer.
class IServerTimeProvider;
class ITimeManager;
}  // namespace qs::app
namespace qs::charms {
class ICharmsBoostRewardsMultiplierModel;
}
namespace qs::missions {
class IMissionsModel;
class MissionChaseTimerViewModel;
struct Objective;
class TimedMissionObjectiveTimerViewModel;
}  // namespace qs::missions
namespace qs::rewards {
class IAllocatedItemsModel;
}
namespace qs::slots {
class ISlotGameLoader;
}
namespace qs::views {
class IQuellstarViewManager;
}

namespace qs::lobby {

// Starts the game of the expanded tile, and follows the tile's missions while it is open.
class ExpandedGameTilePresenter final : public views::BasePresenter<ExpandedGameTileView> {
 public:
  void Initialize() override;
  // Covers a view that goes away before its hide animation has finished.
  void Dispose() override { StopFollowingTile(); }

 private:
  void FollowTile(const std::shared_ptr<GameTile>& tile);
  void StopFollowingTile();
  void OnDailyMissionUpdated();
  void OnPersistenceMissionUpdated();
  void ShowMissionPanel(const GameTile::MissionPtr& mission);
  void ShowTimedObjective(const missions::Objective& objective);
  void ShowMissionChase(const GameTile::MissionPtr& mission);
  void StopCountdowns();
  void OpenPremiumMissionsInfo();
  void Play();

  views::IQuellstarViewManager& _viewManager = Inject<views::IQuellstarViewManager>();
  app::ITimeManager& _timeManager = Inject<app::ITimeManager>();
  app::IServerTimeProvider& _serverTime = Inject<app::IServerTimeProvider>();
  missions::IMissionsModel& _missions = Inject<missions::IMissionsModel>();
  slots::ISlotGameLoader& _gameLoader = Inject<slots::ISlotGameLoader>();
  rewards::IAllocatedItemsModel& _items = Inject<rewards::IAllocatedItemsModel>();
  charms::ICharmsBoostRewardsMultiplierModel& _charmsMultipliers = Inject<charms::ICharmsBoostRewardsMultiplierModel>();

  // Null while no tile is followed; the handlers check this.
  std::shared_ptr<GameTile> _gameTile;
  // Both timers can run at once, for a chase with a timed objective. StopCountdowns disposes and
  // clears them together.
  std::shared_ptr<missions::MissionChaseTimerViewModel> _chaseTimer;
  std::shared_ptr<missions::TimedMissionObjectiveTimerViewModel> _objectiveTimer;
};

}  // namespace qs::lobby
