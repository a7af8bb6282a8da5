/*
 * Runs the mission widget's timetable as coroutines that raise WidgetDisplayed and then wait. The
 * rotation runs on the token of _cycle, which is replaced at each restart, while instant panels
 * and celebrations run on _disposal and so outlast a restart. Two flags keep the rotation from
 * starting under either of them, and whichever ends clears its flag before asking for a restart.
 * Progress that arrives during a celebration is stored and applied when it ends.
 */
#include "client/features/missions/widget/ui/mission_widget_queue_manager.h"

#include <algorithm>

#include "client/features/missions/mission.h"
#include "client/features/missions/widget/ui/mission_widget.h"
#include "engine/waits.h"

namespace qs::missions {
namespace {

constexpr double kRotationFastTime = 1.6;

// A widget without an objective counts as not completed and stays in the rotation.
bool IsCompleted(const MissionWidget& widget) {
  return widget.Objective() && widget.Objective()->Status == MissionObjectiveStatusType::Completed;
}

// The smallest priority value comes first. Being stable, the sort leaves widgets of equal priority
// in the order they came in.
void SortByPriority(std::vector<std::shared_ptr<MissionWidget>>& widgets) {
  std::ranges::stable_sort(widgets, {}, &MissionWidget::Priority);
}

}  // namespace

void MissionWidgetQueueManager::SetupWidgets(std::vector<Entry> widgets) {
  SortByPriority(widgets);
  // Compares pointers in sorted order, so the same widgets still restart the rotation if a changed
  // priority has moved one of them.
  if (widgets == _missionWidgets) return;
  _missionWidgets = std::move(widgets);
  RestartMissionWidgetCycle();
}

void MissionWidgetQueueManager::RemoveWidget(const Entry& widget) {
  std::erase(_missionWidgets, widget);
  RestartMissionWidgetCycle();
}

void MissionWidgetQueueManager::Clear() {
  CancelMissionWidgetCycle();
  _missionWidgets.clear();
}

void MissionWidgetQueueManager::Dispose() {
  Clear();
  _disposal.Cancel();
}

// The end of a panel or a celebration restarts the rotation, so that need not happen while they are shown.
void MissionWidgetQueueManager::RestartMissionWidgetCycle() {
  if (_completionInProgress || _showsInstantWidget) return;
  CancelMissionWidgetCycle();
  Spawn(StartMissionWidgetCycle(_cycle.Token()));
}

// A fresh source is in place before the old one is cancelled, so whatever the cancellation sets
// off already sees the new one.
void MissionWidgetQueueManager::CancelMissionWidgetCycle() { std::exchange(_cycle, CancellationSource()).Cancel(); }

// Every change of the list restarts the rotation with another token, so this one keeps its own list.
Task<> MissionWidgetQueueManager::StartMissionWidgetCycle(CancellationToken token) {
  const auto widgets = _missionWidgets;
  // Without a mission to show, the loop would never wait.
  while (!std::ranges::all_of(widgets, [](const Entry& each) { return IsCompleted(*each); })) {
    for (const Entry& each : widgets) {
      if (IsCompleted(*each)) continue;
      co_await DisplayMissionWidget(each, token);
    }
  }
}

// Takes the widget by value because the coroutine outlives the call; its own handle keeps the
// widget alive during the wait.
Task<> MissionWidgetQueueManager::DisplayMissionWidget(Entry widget, CancellationToken token) {
  _currentWidget = widget;
  WidgetDisplayed(widget);
  co_await Delay(TimeSpan::FromSeconds(widget->TimeToShowWidget()), token);
}

Task<> MissionWidgetQueueManager::ShowInstantWidget(Entry widget) {
  if (_showsInstantWidget) co_return;
  CancelMissionWidgetCycle();
  _showsInstantWidget = true;
  const Task<> display = DisplayMissionWidget(std::move(widget), _disposal.Token());
  co_await display.Ended();
  _showsInstantWidget = false;
  RestartMissionWidgetCycle();
  // Comes last, so that a failure passed on here cannot leave the flag set or the rotation
  // stopped.
  display.Result();
}

void MissionWidgetQueueManager::UpdateWidgets(ObjectivesToMissions objectives) {
  if (_completionInProgress) {
    _delayedProgress.push_back(std::move(objectives));
  } else {
    ApplyProgress(objectives);
  }
}

// Switches only to a changed widget of strictly smaller priority than the best so far: with 3 on
// screen and changes at 2 and 1, next ends at 1, while another 3 would leave the screen alone. If
// nothing has been displayed yet, next stays null and nothing restarts.
void MissionWidgetQueueManager::ApplyProgress(const ObjectivesToMissions& objectives) {
  Entry next = _currentWidget;
  for (const auto& [objective, mission] : objectives) {
    const auto found =
        std::ranges::find_if(_missionWidgets, [&](const Entry& each) { return each->IsSameMission(*mission); });
    if (found == _missionWidgets.end()) continue;
    const Entry widget = *found;
    const bool hasChanged = widget->UpdateObjective(objective);
    if (hasChanged && next && widget->Priority() < next->Priority()) next = widget;
    if (widget == _currentWidget) widget->UpdateProgress(true);
  }
  if (next == _currentWidget) return;
  SortByPriority(_missionWidgets);
  RestartMissionWidgetCycle();
}

void MissionWidgetQueueManager::EnqueueCompletedWidgets(CompletedWidgets widgets) {
  for (auto& each : widgets) {
    // The view queues two entries for one objective, the mission's widget and a panel, but the
    // objective must be reported only once.
    const bool isNew = std::ranges::find(_completedObjectives, each.second) == _completedObjectives.end();
    if (isNew) _completedObjectives.push_back(each.second);
    _completedWidgets.push_back(std::move(each));
  }
  if (!_completionInProgress) Spawn(ProcessCompletedWidgets());
}

// Whatever happens to the celebration, the rotation must go on afterwards.
Task<> MissionWidgetQueueManager::ProcessCompletedWidgets() {
  CancelMissionWidgetCycle();
  _completionInProgress = true;
  const Task<> celebration = ShowCompletedWidgets();
  co_await celebration.Ended();

  _completedWidgets.clear();
  // The flag is still set here, so restarts requested by ApplyProgress are ignored and the single
  // one below covers them all.
  for (const auto& each : std::exchange(_delayedProgress, {})) ApplyProgress(each);
  _completionInProgress = false;
  const ObjectiveList objectives = std::exchange(_completedObjectives, {});
  if (_disposal.IsCancelled()) co_return;
  // Raised after the flag has fallen, because the view's summary methods return early while a
  // celebration is in progress.
  MissionCompletedAnimationFinished(objectives);
  RestartMissionWidgetCycle();
  celebration.Result();
}

Task<> MissionWidgetQueueManager::ShowCompletedWidgets() {
  while (!_completedWidgets.empty()) {
    const auto [widget, objective] = _completedWidgets.front();
    _completedWidgets.pop_front();
    widget->UpdateObjective(objective);
    WidgetDisplayed(widget);
    HandleCompletedObjective(widget, objective);
    // Takes the finished mission out of the rotation. A panel made for the celebration was never
    // in the list, so nothing happens for it.
    std::erase(_missionWidgets, widget);
    // An objective with its two entries thus takes 3.2 seconds.
    co_await Delay(TimeSpan::FromSeconds(kRotationFastTime), _disposal.Token());
  }
}

void MissionWidgetQueueManager::HandleCompletedObjective(const Entry& widget,
                                                         const std::shared_ptr<Objective>& objective) {
  auto* part = dynamic_cast<ICompletedMissionObjective*>(widget->CurrentWidgetProperties());
  if (!part) return;
  if (auto* daily = dynamic_cast<ICompletedDailyMissionObjective*>(part)) daily->UpdateView(objective);
  // WidgetDisplayed came first, so the view has already activated the part from which it now lets
  // the rewards fly.
  ObjectiveCompleted(widget);
}

}  // namespace qs::missions
