/*
 * Passes objectives, mission counts and timers from the timed widget parts down to their nested
 * views. The outer parts keep no progress of their own: an update goes straight to the nested
 * widgets. One timer view model is shared by the views of a part, so their countdowns have the
 * same source.
 */
#include "client/features/missions/widget/parts/timed_widget_properties.h"

#include "base/format.h"
#include "client/features/missions/timers/mission_timer_view_models.h"
#include "engine/scene/game_object.h"

// An explicit instantiation has to stand in a namespace that encloses its template, so it cannot
// move into qs::missions below.
template class qs::KnownComponent<qs::missions::TimedObjectivesAvailableObjectiveProperties>;

namespace qs::missions {
namespace {

// Segments are switched off as well as on, so a lower count than before darkens some again. With 1
// completed and two segments the first is lit; a count above the number of segments lights them
// all.
void LightSegments(const RefList<GameObject>& segments, int completedObjectives) {
  int index = 0;
  for (const auto& segment : segments) segment->SetActive(index++ < completedObjectives);
}

}  // namespace

void MissionChaseOverallProgressWidgetProperties::UpdateView(int completedObjectives, int allObjectives) {
  Progress->SetText(Format("{0}/{1}", completedObjectives, allObjectives));
  LightSegments(ProgressSegments, completedObjectives);
}

void MissionChaseMissionLockedWidgetProperties::UpdateView(int completedObjectives) {
  LightSegments(ProgressSegments, completedObjectives);
}

void MissionChaseProgressWidgetProperties::UpdateView(const std::shared_ptr<const Objective>& objective) {
  ObjectiveProgressWidget->UpdateView(objective);
}

void MissionChaseProgressWidgetProperties::SetBetLocked(const std::shared_ptr<const Objective>& objective) {
  ObjectiveProgressWidget->SetBetLocked(objective);
}

void MissionChaseProgressWidgetProperties::UpdateMissionView(int completedObjectives, int allObjectives) {
  MissionProgressWidget->UpdateView(completedObjectives, allObjectives);
}

void MissionChaseProgressWidgetProperties::SetMissionTimer(const std::shared_ptr<IMissionTimerViewModel>& timer) {
  MissionTimer->Initialize(timer);
  // This text sits in the mission half of the part, so it is reached through the nested widget.
  MissionProgressWidget->ProgressText->Initialize(timer);
}

void MissionChaseLockedWidgetProperties::SetBetLocked(const std::shared_ptr<const Objective>& objective) {
  ObjectiveLockedWidget->SetBetLocked(objective);
}

void MissionChaseLockedWidgetProperties::UpdateMissionView(int completedObjectives) {
  MissionLockedWidget->UpdateView(completedObjectives);
}

void MissionChaseLockedWidgetProperties::SetMissionTimer(const std::shared_ptr<IMissionTimerViewModel>& timer) {
  MissionTimer->Initialize(timer);
  MissionLockedWidget->ProgressText->Initialize(timer);
}

void TimedObjectivesProgressProperties::UpdateView(const std::shared_ptr<const Objective>& objective) {
  // The listed widgets show one and the same objective, so they are updated together.
  for (const auto& each : ObjectiveProgressWidgets) each->UpdateView(objective);
}

void TimedObjectivesProgressProperties::SetMissionTimer(const std::shared_ptr<IMissionTimerViewModel>& timer) {
  ObjectiveTimer->Initialize(timer);
  ProgressText->Initialize(timer);
}

void TimedObjectivesAvailableObjectiveProperties::SetMissionTimer(
    const std::shared_ptr<IMissionTimerViewModel>& timer) {
  ObjectiveTimer->Initialize(timer);
}

}  // namespace qs::missions
