/*
 * Keeps one entry of the mission widget: a mission, its first uncompleted objective and the part
 * of the shared state selector that currently represents them. ShowWidget sets up the look and
 * then goes through the bet state to either the locked part or the progress part, which becomes
 * the current properties. The Setup methods and an expired countdown instead pin the entry to a
 * panel and clear _isAMissionWidget, after which ShowWidget does nothing until an updated mission
 * brings an uncompleted objective.
 */
#include "client/features/missions/widget/ui/mission_widget.h"

#include "client/core/app/server_time_provider.h"
#include "client/core/utils/timing/time.h"
#include "client/features/missions/mission_extensions.h"
#include "client/features/missions/widget/parts/mission_widget_state_selector.h"

namespace qs::missions {
namespace {

constexpr float kDefaultTimeToShowWidget = 5;
constexpr float kTimeToShowWidgetComplete = 2;
constexpr float kFrenzyTimeToShowWidget = 10;
constexpr float kAvailableMissionsTimeToShowWidget = 2;

}  // namespace

// Members are initialised in the order in which the header declares them, so _hasCountdown can
// read _surroundings and _priority can read _mission; the parameters have been moved from by then.
// In a portrait game the countdown is off even if the caller asks for it.
MissionWidget::MissionWidget(Surroundings surroundings, std::shared_ptr<missions::Mission> mission, bool isBetLocked,
                             bool hasCountdown)
    : _surroundings(std::move(surroundings)),
      _hasCountdown(hasCountdown && !_surroundings.IsPortraitGame),
      _mission(std::move(mission)),
      _priority(MissionExtensions::IsMissionFrenzy(_mission) ? WidgetPriority::FrenzyMission
                                                             : WidgetPriority::DefaultMission),
      _isBetLocked(isBetLocked) {
  SynchroniseCurrentObjective();
}

// Rebuilds what is derived from the mission, on construction and after UpdateMission. The priority
// is not part of this and stays as the constructor or a Setup method chose it.
void MissionWidget::SynchroniseCurrentObjective() {
  _timeToShowWidget = MissionExtensions::IsMissionFrenzy(_mission) ? kFrenzyTimeToShowWidget : kDefaultTimeToShowWidget;
  _currentObjective = MissionExtensions::GetFirstUncompletedObjective(_mission);
  if (!_currentObjective) return;

  // The old timer has to go before a new one is made: its handler is bound to this widget and
  // would still report the expiry of the previous objective.
  DisposeTimedObjectiveTimer();
  _isAMissionWidget = true;
  if (!_hasCountdown || !_currentObjective->IsTimedObjective) return;
  _timedObjectiveTimer = TimedMissionObjectivesExtensions::GetTimerViewModelForTimedMissionObjective(
      *_currentObjective, *_surroundings.ServerTime, *_surroundings.TimeManager);
  // There may be no view model for the objective, which is then shown without a countdown.
  if (_timedObjectiveTimer) _timedObjectiveTimer->ObjectiveExpired += {this, &MissionWidget::OnTimedObjectiveExpired};
}

void MissionWidget::UpdateMission(std::shared_ptr<missions::Mission> mission) {
  _mission = std::move(mission);
  SynchroniseCurrentObjective();
}

bool MissionWidget::IsSameMission(const missions::Mission& mission) const {
  return _mission && _mission->InstanceId == mission.InstanceId;
}

// A null on either side counts as different, even when both are null. So does the same InstanceId
// with other progress, say 0.3 before and 0.4 now, and UpdateObjective then takes over the new
// object.
bool MissionWidget::IsSameObjectiveAndProgress(const std::shared_ptr<const missions::Objective>& objective) const {
  constexpr auto progressOf = &MissionExtensions::CalculateMissionItemProgress;
  return objective && _currentObjective && objective->InstanceId == _currentObjective->InstanceId &&
         progressOf(objective) == progressOf(_currentObjective);
}

bool MissionWidget::UpdateObjective(const std::shared_ptr<missions::Objective>& objective) {
  if (IsSameObjectiveAndProgress(objective)) return false;
  _currentObjective = objective;
  return true;
}

bool MissionWidget::UpdateBetStatus(bool isLocked) {
  // Without this return, a repeated report of the same lock would restart the swap animation,
  // since true is passed below.
  if (_isBetLocked == isLocked) return false;
  _isBetLocked = isLocked;
  ManageBetState(true);
  return true;
}

void MissionWidget::ManageBetState(bool restartsSwapAnimation) {
  if (!_currentObjective) return;
  if (_isBetLocked) {
    HandleBetLockedState();
  } else {
    UpdateProgress(restartsSwapAnimation);
  }
}

void MissionWidget::ShowWidget() {
  if (!_isAMissionWidget) return;
  // The selector is shared and may still be set up for another entry's mission, so it is
  // initialised before a part is requested from it.
  SelectLook();
  ManageBetState(false);
}

void MissionWidget::SelectLook() {
  _surroundings.StateSelector->Initialize(_mission->DisplayType.value_or(""), _surroundings.IsPortraitGame,
                                          _mission->HasTimedObjectives);
}

void MissionWidget::HandleBetLockedState() {
  IBaseWidgetProperties* part = &_surroundings.StateSelector->MissionWidgetLocked();
  // The part's own interfaces decide what it is given, and the first match wins: a part with both
  // IObjectiveLocked and IMissionProgress would get the objective but not the counts.
  if (auto* objective = dynamic_cast<IObjectiveLocked*>(part)) {
    objective->SetBetLocked(MissionExtensions::GetFirstUncompletedObjective(_mission));
  } else if (auto* progress = dynamic_cast<IMissionProgress*>(part)) {
    progress->UpdateMissionView(_mission->CompletedObjectiveCount(), _mission->TotalObjectiveCount());
  } else if (auto* mission = dynamic_cast<IMissionLocked*>(part)) {
    mission->UpdateMissionView(_mission->CompletedObjectiveCount());
  }
  _currentWidgetProperties = part;
}

void MissionWidget::UpdateProgress(bool restartsSwapAnimation) {
  IBaseWidgetProperties* part = &_surroundings.StateSelector->GetMissionWidgetProgress(_currentObjective);
  // Unlike in the locked state, these checks are independent, so one part can show the objective,
  // the mission's counts and a swap animation together.
  if (auto* objective = dynamic_cast<IObjectiveProgress*>(part)) objective->UpdateView(_currentObjective);
  if (auto* mission = dynamic_cast<IMissionProgress*>(part)) {
    mission->UpdateMissionView(_mission->CompletedObjectiveCount(), _mission->TotalObjectiveCount());
  }
  if (auto* swapping = dynamic_cast<IAnimationSwappable*>(part); swapping && restartsSwapAnimation) {
    swapping->UpdateAnimation();
  }
  UpdateTimedObjectiveTimer();
  _currentWidgetProperties = part;
}

void MissionWidget::UpdateTimedObjectiveTimer() {
  if (!_timedObjectiveTimer || !_currentObjective || !_currentObjective->IsTimedObjective) return;
  if (!_surroundings.StateSelector->IsMissionTimerActive()) return;
  _surroundings.StateSelector->SetTimedObjectiveTimer(_timedObjectiveTimer);

  const auto& window = _currentObjective->MissionCompletionTime;
  // The window and its end are both optional. An end that has passed leaves the timer's end time
  // alone, while one equal to now is still set: at 12:00:00, an EndTs of 12:00:00 is taken and
  // 11:59:59 is not.
  if (window && window->EndTs && *window->EndTs >= _surroundings.ServerTime->Time().Now()) {
    _timedObjectiveTimer->SetEndTime(window->EndTs);
  }
}

void MissionWidget::SetMissionChaseTimer(std::shared_ptr<MissionChaseTimerViewModel> timer) {
  // A timer refused here is neither stored nor subscribed to, so disposing of it remains with the
  // caller.
  if (!_surroundings.StateSelector->IsMissionTimerActive()) return;
  DisposeMissionChaseTimer();
  _missionChaseTimer = std::move(timer);
  _surroundings.StateSelector->SetMissionChaseTimer(_missionChaseTimer);
  _missionChaseTimer->MissionExpired += {this, &MissionWidget::OnMissionChaseExpired};
}

void MissionWidget::Dispose() {
  DisposeTimedObjectiveTimer();
  DisposeMissionChaseTimer();
  _isObjectiveExpired = false;
}

void MissionWidget::DisposeTimedObjectiveTimer() {
  // Emptying the member first means that a second call, or one made from within the timer's
  // Dispose, finds nothing left to do.
  const auto timer = std::exchange(_timedObjectiveTimer, nullptr);
  if (!timer) return;
  timer->ObjectiveExpired -= {this, &MissionWidget::OnTimedObjectiveExpired};
  timer->Dispose();
}

void MissionWidget::DisposeMissionChaseTimer() {
  const auto timer = std::exchange(_missionChaseTimer, nullptr);
  if (!timer) return;
  timer->MissionExpired -= {this, &MissionWidget::OnMissionChaseExpired};
  timer->Dispose();
}

void MissionWidget::OnTimedObjectiveExpired() {
  ShowExpiry(*_surroundings.StateSelector->TimedObjectives->MissionExpired);
}

void MissionWidget::OnMissionChaseExpired() { ShowExpiry(*_surroundings.StateSelector->MissionChase->MissionExpired); }

// Common end of both countdowns. OnExpired comes last because the listener receives this widget
// and may read its part, display time and expired flag at once.
void MissionWidget::ShowExpiry(IBaseWidgetProperties& part) {
  _currentWidgetProperties = &part;
  _isAMissionWidget = false;
  _timeToShowWidget = kTimeToShowWidgetComplete;
  _isObjectiveExpired = true;
  _surroundings.OnExpired(Self(this));
}

void MissionWidget::SetupAsAvailableMissionObjectives() {
  _isAMissionWidget = false;
  _timeToShowWidget = kAvailableMissionsTimeToShowWidget;
  // Max is the first enumerator and so the lowest value, which puts this entry ahead of the other
  // priorities.
  _priority = WidgetPriority::Max;
  _surroundings.StateSelector->Initialize(_mission->DisplayType.value_or(""), _surroundings.IsPortraitGame, false);
  IBaseWidgetProperties* part = &_surroundings.StateSelector->AvailableMissionObjective();
  if (auto* daily = dynamic_cast<IAvailableDailyMissionObjective*>(part)) daily->UpdateView(_currentObjective);
  _currentWidgetProperties = part;
}

void MissionWidget::SetupAsNoCurrentMission(const MissionList& missions) {
  _isAMissionWidget = false;
  _priority = WidgetPriority::Other;
  _surroundings.StateSelector->Initialize("", _surroundings.IsPortraitGame, false);
  // The mission is not read in this method, so the entry may have been built without one.
  auto& part = _surroundings.StateSelector->GetOverallMissionWidgetProgressForLobby(false);
  int all = 0;
  int completed = 0;
  for (const auto& each : missions) {
    // Two missions with 3 of 5 and 1 of 4 objectives completed add up to 9 and 4; an empty list
    // gives 0 and 0.
    all += each->TotalObjectiveCount();
    completed += each->CompletedObjectiveCount();
  }
  part.UpdateView(all, completed);
  _currentWidgetProperties = &part;
}

void MissionWidget::SetupAsObjectiveCompleted(std::shared_ptr<missions::Objective> objective) {
  _currentObjective = std::move(objective);
  _isAMissionWidget = false;
  _isObjectiveCompletedWidget = true;
  _priority = WidgetPriority::Other;
  // This reads _mission, so unlike the panel for no current mission, this one needs a mission.
  SelectLook();  // that of another mission may be shown
  IBaseWidgetProperties* part = &_surroundings.StateSelector->ObjectiveCompleted();
  if (auto* daily = dynamic_cast<ICompletedDailyMissionObjective*>(part)) daily->UpdateView(_currentObjective);
  _currentWidgetProperties = part;
}

}  // namespace qs::missions
