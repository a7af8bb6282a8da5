/*
 * Picks one look from the kind of mission, the orientation and whether the objective is timed, and
 * remembers it for the accessors that follow. Initialize must run again when one of these changes.
 * The timer setters don't depend on the choice.
 */
#include "client/features/missions/widget/parts/mission_widget_state_selector.h"

#include "client/features/missions/mission_display_type.h"
#include "client/features/missions/mission_extensions.h"

namespace qs::missions {

void MissionWidgetStateSelector::Initialize(const std::string& displayType, bool isPortraitGame,
                                            bool isTimedObjective) {
  _missionDisplayType = displayType;
  _isPortraitGame = isPortraitGame;
  _selected = &Select(isTimedObjective);
}

// In portrait there is only room for the looks of frenzies and daily missions.
MissionWidgetProperties& MissionWidgetStateSelector::Select(bool isTimedObjective) const {
  if (_missionDisplayType == MissionDisplayType::TiersFrenzyMission) return *Frenzy;
  if (_isPortraitGame) return *Daily;
  // Comes before the kind of mission, so a timed chase gets the timed look in landscape and the
  // daily one in portrait.
  if (isTimedObjective) return *TimedObjectives;
  if (_missionDisplayType == MissionDisplayType::MissionChase) return *MissionChase;
  if (_missionDisplayType == MissionDisplayType::PremiumMission) return *Premium;
  return *Daily;
}

IMissionWidgetProgress& MissionWidgetStateSelector::GetMissionWidgetProgress(
    const std::shared_ptr<const Objective>& objective) const {
  // Repeats the portrait rule of Select: there a premium mission has the daily look, whose
  // ordinary progress part must show the prerequisite too.
  const bool isPremium = _missionDisplayType == MissionDisplayType::PremiumMission && !_isPortraitGame;
  if (isPremium && MissionExtensions::IsPreRequisiteObjective(objective))
    return *Premium->PreRequisiteObjectiveProgress;
  return Current().ObjectiveProgress();
}

void MissionWidgetStateSelector::SetMissionChaseTimer(const std::shared_ptr<IMissionTimerViewModel>& timer) const {
  MissionChase->Progress->SetMissionTimer(timer);
  MissionChase->Locked->SetMissionTimer(timer);
}

void MissionWidgetStateSelector::SetTimedObjectiveTimer(const std::shared_ptr<IMissionTimerViewModel>& timer) const {
  TimedObjectives->Progress->SetMissionTimer(timer);
}

}  // namespace qs::missions
