#pragma once

#include <memory>
#include <vector>

#include "client/features/missions/missions_model.h"
#include "client/features/missions/timers/mission_timer_view_models.h"
#include "client/features/missions/widget/widget_parts.h"
#include "engine/scene/handle.h"

namespace qs::missions {

class MissionWidgetStateSelector;

enum class WidgetPriority { Max, Other, FrenzyMission, DefaultMission };  // a lower one is shown earlier

// Something that the top bar's mission widget shows for a while: a mission with its current objective, or a panel that
// does not come back, for which one of the Setup methods must be called.
class MissionWidget final : public Object {
 public:
  // What all entries of a view share.
  struct Surroundings {
    Handle<MissionWidgetStateSelector> StateSelector;
    app::IServerTimeProvider* ServerTime = nullptr;
    app::ITimeManager* TimeManager = nullptr;
    bool IsPortraitGame = false;
    Callback<const std::shared_ptr<MissionWidget>&> OnExpired;  // the time of a timed objective or a chase has run out
  };

  // The mission may be null. Without a countdown, a timed objective never expires here.
  MissionWidget(Surroundings surroundings, std::shared_ptr<missions::Mission> mission, bool isBetLocked = false,
                bool hasCountdown = false);

  WidgetPriority Priority() const { return _priority; }
  float TimeToShowWidget() const { return _timeToShowWidget; }  // in seconds
  bool IsObjectiveCompletedWidget() const { return _isObjectiveCompletedWidget; }
  bool IsObjectiveExpired() const { return _isObjectiveExpired; }
  const std::shared_ptr<missions::Objective>& Objective() const { return _currentObjective; }  // may be null
  const std::shared_ptr<missions::Mission>& Mission() const { return _mission; }
  IBaseWidgetProperties* CurrentWidgetProperties() const { return _currentWidgetProperties.Get(); }

  void UpdateMission(std::shared_ptr<missions::Mission> mission);
  bool IsSameMission(const missions::Mission& mission) const;
  // These two return whether something changed.
  bool UpdateObjective(const std::shared_ptr<missions::Objective>& objective);
  bool UpdateBetStatus(bool isLocked);

  // Chooses the part for the current state and fills it.
  void ShowWidget();
  void UpdateProgress(bool restartsSwapAnimation);
  void SetMissionChaseTimer(std::shared_ptr<MissionChaseTimerViewModel> timer);
  // Ends the countdowns.
  void Dispose();

  void SetupAsAvailableMissionObjectives();
  void SetupAsNoCurrentMission(const MissionList& missions);
  void SetupAsObjectiveCompleted(std::shared_ptr<missions::Objective> objective);

 private:
  void SynchroniseCurrentObjective();
  bool IsSameObjectiveAndProgress(const std::shared_ptr<const missions::Objective>& objective) const;
  void SelectLook();
  void ManageBetState(bool restartsSwapAnimation);
  void HandleBetLockedState();
  void UpdateTimedObjectiveTimer();
  void DisposeTimedObjectiveTimer();
  void DisposeMissionChaseTimer();
  void OnTimedObjectiveExpired();
  void OnMissionChaseExpired();
  void ShowExpiry(IBaseWidgetProperties& part);

  const Surroundings _surroundings;
  const bool _hasCountdown;
  std::shared_ptr<missions::Mission> _mission;
  std::shared_ptr<missions::Objective> _currentObjective;
  std::shared_ptr<TimedMissionObjectiveTimerViewModel> _timedObjectiveTimer;
  std::shared_ptr<MissionChaseTimerViewModel> _missionChaseTimer;
  Handle<IBaseWidgetProperties> _currentWidgetProperties;
  WidgetPriority _priority;
  float _timeToShowWidget = 0;
  bool _isBetLocked;
  bool _isAMissionWidget = true;
  bool _isObjectiveCompletedWidget = false;
  bool _isObjectiveExpired = false;
};

}  // namespace qs::missions
