/*
 * Reacts to the expanded tile's view and to the tile it shows. When the view reports a tile, the
 * presenter subscribes to that tile's mission events and runs both handlers once to fill the view.
 * Later events rebuild the mission panel, and any countdowns are disposed before new ones are
 * made. The end of the hide animation or Dispose undoes the subscriptions, after which _gameTile
 * is null and the remaining handlers do nothing.
 */
#include "client/features/lobby/tiles/ui/expanded_game_tile_presenter.h"

#include <utility>

#include "api/init/records.h"
#include "client/features/lobby/tiles/ui/tile_parts.h"
#include "client/features/missions/mission_extensions.h"
#include "client/features/missions/mission_reward_multiplier.h"
#include "client/features/missions/missions_model.h"
#include "client/features/missions/tiles/game_tile_mission_view_models.h"
#include "client/features/rewards/allocated_items/allocated_items_model.h"
#include "client/features/rewards/wrapped_reward_extension.h"
#include "client/features/slots/slot_game_loader.h"
#include "client/gui/views/quellstar_view_manager.h"
#include "client/gui/views/view_definitions.h"

namespace qs::lobby {

using missions::MissionExtensions;

void ExpandedGameTilePresenter::Initialize() {
  View().OnGameTileUpdated += {this, &ExpandedGameTilePresenter::FollowTile};
  View().OnHideAnimationComplete += {this, &ExpandedGameTilePresenter::StopFollowingTile};
  View().PlayButtonClick += {this, &ExpandedGameTilePresenter::Play};
  View().ShowPremiumMissionInfoPopUp += {this, &ExpandedGameTilePresenter::OpenPremiumMissionsInfo};
  _items.OnItemsUpdated += {this, &ExpandedGameTilePresenter::OnDailyMissionUpdated};  // a charm can raise its rewards
}

void ExpandedGameTilePresenter::FollowTile(const std::shared_ptr<GameTile>& tile) {
  // Drops the previous tile first. Without this, a second report of the same tile would add the
  // handlers twice.
  StopFollowingTile();
  _gameTile = tile;
  _gameTile->DailyMissionUpdated += {this, &ExpandedGameTilePresenter::OnDailyMissionUpdated};
  _gameTile->PersistenceMissionUpdated += {this, &ExpandedGameTilePresenter::OnPersistenceMissionUpdated};
  View().AddSlotMetaView(tile->SlotMetaCounter());
  // The events report later changes only, so the present state is fetched by calling the handlers
  // directly.
  OnDailyMissionUpdated();
  OnPersistenceMissionUpdated();
}

void ExpandedGameTilePresenter::StopFollowingTile() {
  StopCountdowns();
  // Clearing the field first makes repeated calls harmless, as when Dispose follows the hide
  // animation.
  const auto tile = std::exchange(_gameTile, nullptr);
  if (!tile) return;
  tile->DailyMissionUpdated -= {this, &ExpandedGameTilePresenter::OnDailyMissionUpdated};
  tile->PersistenceMissionUpdated -= {this, &ExpandedGameTilePresenter::OnPersistenceMissionUpdated};
}

void ExpandedGameTilePresenter::OnDailyMissionUpdated() {
  // The allocated items can change while no tile is open, so this may be called without a tile or
  // a view.
  if (!_gameTile || !HasView()) return;
  // The old timers must be disposed before ShowMissionPanel overwrites the fields. It also stops
  // them when no open mission is left.
  StopCountdowns();
  if (HasOpenDailyMission(*_gameTile)) {
    ShowMissionPanel(_gameTile->DailyMission());
  } else {
    View().ToggleMissionPanels(false);
  }
  View().ConfigureMissionBadges();
}

void ExpandedGameTilePresenter::OnPersistenceMissionUpdated() {
  if (_gameTile && HasView()) View().ConfigurePersistenceMissionBadge();
}

void ExpandedGameTilePresenter::ShowMissionPanel(const GameTile::MissionPtr& mission) {
  const auto objective = MissionExtensions::GetCurrentObjective(mission);
  // A timed objective comes in addition to one of the panels below, not instead of it.
  if (mission->HasTimedObjectives && objective) ShowTimedObjective(*objective);

  // The chase is tested first, so a mission that counts as both chase and premium is shown as a
  // chase.
  if (MissionExtensions::IsMissionChase(mission)) {
    ShowMissionChase(mission);
  } else if (MissionExtensions::IsPremiumMission(mission)) {
    View().ConfigurePremiumMission(mission);
  } else {
    // The multiplier is looked up on every call, which is how a change of the allocated items
    // reaches the shown rewards.
    View().ConfigureDailyMission(mission, missions::MissionRewardMultipliersHelper::GetMissionRewardMultiplier(
                                              missions::MissionDisplayType::DailyMission, _charmsMultipliers));
  }
}

void ExpandedGameTilePresenter::ShowTimedObjective(const missions::Objective& objective) {
  _objectiveTimer = missions::TimedMissionObjectivesExtensions::GetTimerViewModelForTimedMissionObjective(
      objective, _serverTime, _timeManager);
  // There may be no timer for the objective; the view is then left alone.
  if (_objectiveTimer) View().ConfigureTimedMissionObjective({_objectiveTimer});
}

void ExpandedGameTilePresenter::ShowMissionChase(const GameTile::MissionPtr& mission) {
  _chaseTimer =
      Make<missions::MissionChaseTimerViewModel>(_timeManager, _serverTime, _missions.MissionsExpirationTime().Value(),
                                                 mission->CompletionEndTime, mission->CompletionDuration);
  // Stays empty if the mission has no current objective, and is passed to the view all the same.
  missions::GameTileMissionChaseObjectiveViewModel current;
  if (const auto objective = MissionExtensions::GetCurrentObjective(mission)) {
    current = {objective->Description, MissionExtensions::CalculateMissionItemProgress(objective), objective->Rewards};
  }
  // Two kinds of progress are passed: here the number of completed objectives, such as 2 of 5, and
  // in the second argument the progress within the current one.
  View().ConfigureMissionChase({.Description = mission->Name,
                                .Rewards = rewards::WrappedRewardExtension::ToWrappedRewards(mission->Rewards),
                                .Progress = {mission->CompletedObjectiveCount(), mission->TotalObjectiveCount()},
                                .Timer = _chaseTimer},
                               current);
}

void ExpandedGameTilePresenter::StopCountdowns() {
  // The field is emptied before Dispose, so a timer is disposed once even if this method is called
  // again. The view model given to the view shares the timer, but ending it is done here.
  if (const auto timer = std::exchange(_chaseTimer, nullptr)) timer->Dispose();
  if (const auto timer = std::exchange(_objectiveTimer, nullptr)) timer->Dispose();
}

void ExpandedGameTilePresenter::OpenPremiumMissionsInfo() {
  // The popup receives the view's unlock method as its payload, so it needs to know nothing about
  // this view.
  const Action onClosed{&View(), &ExpandedGameTileView::UnlockBackgroundClickReceiver};
  _viewManager.OpenView(views::ViewDefinitions::PremiumMissionsInfoPopup, {.Payload = views::Payload(onClosed)});
}

void ExpandedGameTilePresenter::Play() {
  // After the hide animation there is no tile any more, and a late click starts nothing.
  if (_gameTile) _gameLoader.OpenGame(_gameTile->GameTileSettings()->GameId);
}

}  // namespace qs::lobby
