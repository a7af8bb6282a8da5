#pragma once

#include <deque>
#include <memory>
#include <utility>
#include <vector>

#include "base/cancellation.h"
#include "base/ordered_map.h"
#include "base/task.h"
#include "base/time.h"
#include "client/features/missions/missions_model.h"

namespace qs::missions {

class MissionWidget;

// Decides what the mission widget shows when: rotates the missions, lets other panels interrupt the rotation for a
// moment, and celebrates completed objectives before the rotation goes on.
class MissionWidgetQueueManager final : public Object {
 public:
  using Entry = std::shared_ptr<MissionWidget>;
  using ObjectivesToMissions = OrderedMap<std::shared_ptr<Objective>, std::shared_ptr<Mission>>;
  using CompletedWidgets = std::vector<std::pair<Entry, std::shared_ptr<Objective>>>;

  Event<const Entry&> WidgetDisplayed;
  Event<const Entry&> ObjectiveCompleted;
  Event<const ObjectiveList&> MissionCompletedAnimationFinished;

  bool CompletionInProgress() const { return _completionInProgress; }

  // Rotates these missions from now on. Continues the current rotation if they are the same.
  void SetupWidgets(std::vector<Entry> widgets);
  void RemoveWidget(const Entry& widget);
  // Ends the rotation. A panel that is shown once and a celebration play on.
  void Clear();
  void Dispose();

  // Shows the progress of objectives, after the celebration if one is running.
  void UpdateWidgets(ObjectivesToMissions objectives);
  // Interrupts the rotation. Does nothing if another such panel is being shown.
  Task<> ShowInstantWidget(Entry widget);
  // Shows the entries one after another. A running celebration goes on with them.
  void EnqueueCompletedWidgets(CompletedWidgets widgets);

 private:
  void RestartMissionWidgetCycle();
  void CancelMissionWidgetCycle();
  Task<> StartMissionWidgetCycle(CancellationToken token);
  Task<> DisplayMissionWidget(Entry widget, CancellationToken token);
  void ApplyProgress(const ObjectivesToMissions& objectives);
  Task<> ProcessCompletedWidgets();
  Task<> ShowCompletedWidgets();
  void HandleCompletedObjective(const Entry& widget, const std::shared_ptr<Objective>& objective);

  std::vector<Entry> _missionWidgets;  // by priority
  Entry _currentWidget;                // was displayed last, apart from celebrations
  std::deque<CompletedWidgets::value_type> _completedWidgets;
  ObjectiveList _completedObjectives;                  // of the running celebration
  std::vector<ObjectivesToMissions> _delayedProgress;  // until the celebration ends
  CancellationSource _cycle;
  CancellationSource _disposal;
  bool _completionInProgress = false;
  bool _showsInstantWidget = false;
};

}  // namespace qs::missions
