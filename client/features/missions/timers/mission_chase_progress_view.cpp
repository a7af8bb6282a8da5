/*
 * Rebuilds the row of dots on each call: the old dots are destroyed, then one is created per
 * objective, completed ones first.
 */
#include "client/features/missions/timers/mission_chase_progress_view.h"

#include "client/core/utils/scene_object_extensions.h"
#include "client/features/missions/tiles/game_tile_mission_view_models.h"

template class qs::KnownComponent<qs::missions::MissionChaseProgressView>;

namespace qs::missions {

void MissionChaseProgressView::SetProgress(const MissionChaseProgressViewModel& progress) {
  for (const auto& each : _dots) {
    if (each) utils::SceneObjectExtensions::HideAndDestroy(*each);
  }
  _dots.clear();
  for (int i = 0; i < progress.TotalObjectiveCount; ++i) {
    // With 2 of 5 objectives completed, dots 0 and 1 use the completed template and dots 2 to 4
    // the other.
    const bool isCompleted = i < progress.CompletedObjectiveCount;
    const auto& dot = isCompleted ? CompletedObjectiveTemplate : NotStartedObjectiveTemplate;
    _dots.emplace_back(&dot.Create(ProgressContainer.Get()));
  }
}

}  // namespace qs::missions
