/*
 * Decides what the space map shows and runs the claims the player starts on it. Initialize wires
 * the view and picks between the map and a text that nothing is left to do. Later, arriving
 * rewards refresh the map, and the end of the countdown waits for running claims before it closes
 * the mission.
 */
#include "client/features/persistence_missions/space_map/ui/persistence_space_map_presenter.h"

#include "client/core/analytics/interaction_analytics_model.h"
#include "client/core/app/persistent_store_model.h"
#include "client/core/monitoring/interaction.h"
#include "client/features/missions/missions_model.h"
#include "client/features/missions/persistence_extensions.h"
#include "client/features/seasons/open_seasons_view_command.h"
#include "client/features/slots/current_game_session.h"
#include "engine/waits.h"

namespace qs::persistence_missions {

void PersistenceSpaceMapPresenter::Initialize() {
  using rewards::RewardSourceType;
  SetUp(app::UIState::PersistenceSpaceMap, _payload, {RewardSourceType::Objective, RewardSourceType::ObjectiveCount});
  View().CloseClicked += {this, &PersistenceSpaceMapPresenter::OnCloseClicked};
  View().CollectButtonClicked += {this, [this](const ObjectivePtr& objective) { Spawn(Collect(objective)); }};
  View().MissionsHubButton->Clicked += {this, &PersistenceSpaceMapPresenter::OnMissionsHubClicked};
  // Initialize goes on without a mission and leaves the view empty; OnEnterFocus then closes it.
  View().MissionsHubButton->Owner().SetActive(IsMissionsHubEnabled());
  if (Mission()) ShowMission();
  Interactions.StartRecording(monitoring::Interaction::PersistenceSpaceMap);
}

void PersistenceSpaceMapPresenter::ShowMission() {
  StartCountdown(Mission()->EndTime);
  View().SetupView(Mission());
  if (IsCompletedAndCollected()) return View().ShowAllRewardsCollected();
  // Running out of time is not enough: while rewards wait, the map still opens so that they can be
  // collected.
  if (IsTimeUp() && WaitingRewards().empty()) return View().ShowMissionExpired();
  ShowMap();
}

void PersistenceSpaceMapPresenter::ShowMap() {
  View().ShowMap(WaitingRewards(), TotalBet(), _game.GameName());
  PlaceShip();
}

// Those of a mission that has ended are offered in the lobby.
void PersistenceSpaceMapPresenter::OnRewardsArrived() {
  if (IsTimeUp()) return;
  // The milestones are not set up if the view opened with a text instead of the map. The map is
  // then built now, and later arrivals only refresh it.
  if (!View().Milestones->IsSetUp()) return ShowMap();
  View().ShowUncollectedRewards(WaitingRewards());
}

// The ship travels to each milestone only once.
void PersistenceSpaceMapPresenter::PlaceShip() {
  const auto completed = missions::PersistenceExtensions::GetLastCompletedObjectiveFromMission(Mission());
  // Before the first completion the mission's own id stands in, so the first placement is
  // remembered too. Only the presence of the key counts, not its value 0.
  const std::string key = AnimationSeenStoreKey + (completed ? completed->InstanceId : Mission()->InstanceId);
  const bool hasBeenSeen = _store.ContainsKey(key);
  View().PlaceShip(!hasBeenSeen);
  if (!hasBeenSeen) _store.AddOrUpdateKeyAndValue(key, 0);
}

void PersistenceSpaceMapPresenter::OnEnterFocus() {
  if (!Mission()) CloseView();
}

Task<> PersistenceSpaceMapPresenter::Collect(ObjectivePtr objective) {
  // Counted before the first suspension, so EndMission sees the claim from the moment it starts.
  ++_runningClaims;
  const bool isClaimed = co_await Claim(objective, rewards::ButtonPositionUnavailable, true);
  --_runningClaims;
  // The view may have been closed during the claim, so it is checked again after the wait.
  if (HasView()) View().EndClaim(objective->InstanceId, isClaimed, IsCompletedAndCollected());
}

void PersistenceSpaceMapPresenter::OnCloseClicked() {
  CloseView();
  Missions.GetMissionsPromise();
}

void PersistenceSpaceMapPresenter::OnMissionsHubClicked() {
  LogMissionsHubClicked();
  OpenSeasons->Execute(app::UIState::BoltOnMissions, true);
}

void PersistenceSpaceMapPresenter::ShowTimeLeft(TimeSpan timeLeft) {
  View().SetTimerIfNecessary(timeLeft, Mission()->ShouldHideTimer);
}

// The rewards of a running claim must not be offered a second time.
Task<> PersistenceSpaceMapPresenter::EndMission() {
  co_await WaitUntil([this] { return _runningClaims == 0; }, Token());
  if (WaitingRewards().empty()) {
    View().ShowMissionExpired();
  } else {
    OfferWaitingRewards(View());
  }
}

}  // namespace qs::persistence_missions
