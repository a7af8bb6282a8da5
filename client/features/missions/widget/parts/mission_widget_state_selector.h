#pragma once

#include <memory>
#include <string>

#include "client/features/missions/widget/parts/mission_widget_properties.h"

namespace qs::missions {

// Chooses the look that the mission widget has for a mission. It returns parts of the look that Initialize chose last,
// and those of daily missions before its first call.
class MissionWidgetStateSelector final : public Component {
 public:
  Ref<DailyMissionWidgetProperties> Daily{"_dailyMissionWidgetProperties"};
  Ref<PremiumMissionWidgetProperties> Premium{"_premiumMissionWidgetProperties"};
  Ref<MissionChaseWidgetProperties> MissionChase{"_missionChaseWidgetProperties"};
  Ref<TimedObjectivesWidgetProperties> TimedObjectives{"_timedObjectivesWidgetProperties"};
  Ref<FrenzyMissionWidgetProperties> Frenzy{"_frenzyMissionWidgetProperties"};

  // For all missions together, leave the display type empty.
  void Initialize(const std::string& displayType, bool isPortraitGame, bool isTimedObjective);

  BaseWidgetProperties& GetMissionsFailed() const { return *Daily->GetMissionsFailed; }  // the same in all looks
  BaseWidgetProperties& AllMissionsCompleted() const { return *Current().AllMissionsCompleted; }
  BaseWidgetProperties& NoMissionsAvailable() const { return *Current().NoMissionsAvailable; }
  AllMissionsWidgetProperties& OverallMissionProgress() const { return *Current().OverallMissionProgress; }
  AllMissionsWidgetProperties& GetOverallMissionWidgetProgressForLobby(bool isFrenzyActive) const {
    return isFrenzyActive ? *Frenzy->OverallMissionProgress : OverallMissionProgress();
  }

  IAvailableMissionObjective& AvailableMissionObjective() const { return Current().AvailableObjective(); }
  IMissionWidgetProgress& GetMissionWidgetProgress(const std::shared_ptr<const Objective>& objective) const;
  IMissionWidgetProgress& MissionWidgetLocked() const { return Current().ObjectiveLocked(); }
  ICompletedMissionObjective& ObjectiveCompleted() const { return Current().ObjectiveCompleted(); }

  bool IsMissionTimerActive() const { return !_isPortraitGame; }
  void SetMissionChaseTimer(const std::shared_ptr<IMissionTimerViewModel>& timer) const;
  void SetTimedObjectiveTimer(const std::shared_ptr<IMissionTimerViewModel>& timer) const;

 private:
  MissionWidgetProperties& Select(bool isTimedObjective) const;
  MissionWidgetProperties& Current() const { return _selected ? *_selected : *Daily; }

  Handle<MissionWidgetProperties> _selected;
  std::string _missionDisplayType;
  bool _isPortraitGame = false;
};

}  // namespace qs::missions
