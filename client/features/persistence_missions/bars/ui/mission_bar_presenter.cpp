/*
 * Listens to the missions, the rewards, the bet, the UI state and the clock, and passes on what
 * concerns the current mission to Bar(). Mission events lead to TakeCurrentMission, which either
 * updates the bar or sets it up afresh. A completed objective first triggers a refresh of the
 * rewards, and Celebrate follows when that ends. _shownInstanceId ties such late answers to the
 * mission on display.
 */
#include "client/features/persistence_missions/bars/ui/mission_bar_presenter.h"

#include <algorithm>
#include <utility>

#include "base/log/log.h"
#include "client/core/app/server_time_provider.h"
#include "client/core/app/time_manager.h"
#include "client/core/app/ui_state_model.h"
#include "client/core/utils/timing/time.h"
#include "client/features/missions/eligibility_extension.h"
#include "client/features/missions/missions_model.h"
#include "client/features/missions/persistence_extensions.h"
#include "client/features/persistence_missions/mission_countdown.h"
#include "client/features/persistence_missions/persistence_model.h"
#include "client/features/rewards/uncollected/refresh_uncollected_rewards_and_orb_balance_command.h"
#include "client/features/rewards/uncollected/uncollected_rewards_model.h"
#include "client/features/slots/player/bet_configuration.h"
#include "client/features/slots/unified_player.h"

namespace qs::persistence_missions {

void MissionBarPresenter::Initialize() {
  Missions.MissionsUpdatedPostprocess += {this, &MissionBarPresenter::TakeCurrentMission};
  _persistence.CurrentPersistenceMission().OnChange += {this, [this](const auto&) { TakeCurrentMission(); }};
  Missions.ObjectivesUpdated += {this, &MissionBarPresenter::OnObjectivesUpdated};
  Missions.ObjectivesCompleted += {this, &MissionBarPresenter::OnObjectivesCompleted};
  // Without a bet configuration there is nothing to listen to, and DoesQualifyForBet counts the
  // bet as 0.
  if (const auto bets = Player.BetConfiguration()) {
    bets->TotalBetChanged += {this, [this] {
                                if (_mission) Bar().OnTotalBetChanged();
                              }};
  }
  // Makes up for a refresh that failed: the next successful fetch starts the celebration that is
  // still owed.
  _uncollectedRewards.Fetched += {this, [this] {
                                    if (_lacksRewards) Celebrate();
                                  }};
  _uncollectedRewards.Updated += {this, &MissionBarPresenter::OnUncollectedRewardsUpdated};
  // Must come before the mission is taken, because setting up the bar may already call this check.
  Bar().Configure([this](const auto& objective) { return DoesQualifyForBet(objective); });
  TakeCurrentMission();
  _uiState.State().AddListenerAndCallIt({this, &MissionBarPresenter::OnUiStateChanged});
  _timeManager.TimeChanged += {this, &MissionBarPresenter::OnTimeChanged};
  Bar().CollectButtonClicked += {this, &MissionBarPresenter::OnCollectButtonClicked};
}

void MissionBarPresenter::TakeCurrentMission() {
  const auto mission = _persistence.CurrentPersistenceMission().Value();
  // With no current mission, the bar keeps the one it has.
  if (!mission) return;
  _mission = mission;
  // Has to be set before TimeLeft() is called, which subtracts the current time from it.
  _missionEnd = EndOfLabOverdrive(*mission, LabOverdrive).value_or(mission->EndTime);
  Bar().OnTimeLeftChanged(TimeLeft());
  const bool isComplete = missions::MissionExtensions::IsComplete(mission);
  // A replay keeps its instance id, so it is recognised by going from complete to not complete.
  // The exchange stands first because the old value has to be replaced on each call, whatever the
  // result.
  const bool beginsAgain = std::exchange(_isComplete, isComplete) && !isComplete;
  if (mission->InstanceId == _shownInstanceId && !beginsAgain) return Bar().ProcessPersistenceMissionUpdate(mission);
  Bar().Reset();
  _shownInstanceId = mission->InstanceId;
  // A replayed mission can be completed and reported once more.
  _isCompletionReported = false;
  _lacksRewards = false;
  SetUpBar();
}

void MissionBarPresenter::SetUpBar() {
  if (!_mission) return;
  const int waiting = CountUncollectedRewards();
  // A complete mission without waiting rewards makes the bar hide. The rewards may simply not have
  // arrived yet, so this is remembered for OnUncollectedRewardsUpdated.
  _seemsPaid = waiting == 0 && missions::MissionExtensions::IsComplete(_mission);
  Bar().SetupInitialState(_mission, waiting, TimeLeft());
}

void MissionBarPresenter::OnObjectivesUpdated(const std::vector<missions::UpdatedObjectiveEventPayload>& changes) {
  if (!std::ranges::any_of(changes, [this](const auto& each) { return IsInMission(*each.CachedObjective); })) return;
  // Comes first so that the bar animates towards the fill of the latest mission.
  TakeCurrentMission();
  Bar().OnProgressChanged();
}

void MissionBarPresenter::OnObjectivesCompleted(const std::vector<std::shared_ptr<missions::Objective>>& completed) {
  if (!std::ranges::any_of(completed, [this](const auto& each) { return IsInMission(*each); })) return;
  TakeCurrentMission();
  // The bar celebrates only what the player can collect. If the refresh fails, it waits for a later one.
  _refreshRewards.Execute()
      ->Then({this,
              [this, id = _shownInstanceId] {
                if (id == _shownInstanceId) Celebrate();
              }})
      ->Fail({this, [this](const std::exception_ptr&) { _lacksRewards = true; }});
}

void MissionBarPresenter::Celebrate() {
  // Cleared first, or the next fetch would celebrate the same objective again.
  _lacksRewards = false;
  if (!missions::MissionExtensions::IsComplete(_mission)) return Bar().CompleteObjective();
  // The refresh for the objective before may end only now.
  if (std::exchange(_isCompletionReported, true)) return;
  Log::Info(this, "Persistence mission completed");
  Bar().CompleteMission();
  _persistence.ReportMissionCompleted(_mission->GetCopy());
}

void MissionBarPresenter::OnUncollectedRewardsUpdated() {
  const int waiting = CountUncollectedRewards();
  // Sending only the count wouldn't bring a hidden bar back, so it is set up again. That also
  // clears _seemsPaid, and later changes pass as plain counts.
  if (_seemsPaid && waiting > 0) return SetUpBar();
  Bar().OnUncollectedRewardsUpdated(waiting);
}

void MissionBarPresenter::OnUiStateChanged(std::shared_ptr<const app::StateProperties> state) {
  Bar().OnCanOpenPopupChanged(state->CanPopupsBeShown);
}

void MissionBarPresenter::OnTimeChanged(float) {
  // The time left is worked out anew from the server's clock, so the argument isn't needed and no
  // error adds up over the frames.
  if (_mission) Bar().OnTimeLeftChanged(TimeLeft());
}

void MissionBarPresenter::OnCollectButtonClicked() {
  if (_mission) OpenPopup(_mission);
}

bool MissionBarPresenter::IsInMission(const missions::Objective& objective) const {
  // Compares ids, so the event may carry a different object for the same objective.
  return missions::MissionExtensions::GetObjectiveById(_mission, objective.InstanceId) != nullptr;
}

bool MissionBarPresenter::DoesQualifyForBet(const std::shared_ptr<missions::Objective>& objective) const {
  // A finished objective needs no further bets, so it qualifies whatever the bet is.
  if (missions::PersistenceExtensions::IsComplete(objective)) return true;
  const auto bets = Player.BetConfiguration();
  return missions::EligibilityExtension::DoesQualifyForBet(objective, bets ? bets->TotalBet() : 0);
}

int MissionBarPresenter::CountUncollectedRewards() const {
  if (!_mission) return 0;
  const auto rewards =
      missions::PersistenceExtensions::FilterByPersistenceMission(_uncollectedRewards.UncollectedRewards(), _mission);
  return static_cast<int>(rewards.ToVector().size());
}

// Turns negative once the end has passed. The bar treats zero and less alike, as time that is up.
TimeSpan MissionBarPresenter::TimeLeft() const { return _missionEnd - _serverTime.Time().Now(); }

}  // namespace qs::persistence_missions
