/*
 * Gives mission list items their timer, their button text and the start of a game on click.
 */
#include "client/features/missions/screen/items/base_mission_list_item_view.h"

#include "client/features/missions/timers/mission_timer_view_models.h"

namespace qs::missions {

void BaseMissionListItemView::InitialiseTimedObjective(
    const std::shared_ptr<TimedMissionObjectiveTimerViewModel>& timer) {
  TimedMissionObjectiveTimer->Initialize(timer);
  // Sets the text for the present state only; a later change needs another call.
  SetCallToActionDescription(timer->TimerRunning());
}

void BaseMissionListItemView::SetCallToActionDescription(bool isTimerRunning) {
  CallToActionButtonDescription->Translate(isTimerRunning ? PlayButtonKey : StartButtonKey);
}

void BaseMissionListItemView::PlayFirstGameOnClick(const ActiveObjective& objective) {
  if (objective.Games.empty()) return;
  // Copies the id, so the handler does not depend on the objective's lifetime.
  CallToActionButton->Clicked += {this, [this, id = objective.Games.front()->GameId] { OnGameSelected(id); }};
}

}  // namespace qs::missions
