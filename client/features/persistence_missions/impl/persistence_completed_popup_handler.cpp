/*
 * Queues missions as the model reports them completed and opens a popup for the one that belongs
 * to the open game. OnCompleted fills the queue and calls ActOrStopAutoSpin; TryExecuteAction
 * takes missions off it up to the current one.
 */
#include "client/features/persistence_missions/impl/persistence_completed_popup_handler.h"

#include <utility>

#include "client/features/missions/persistence_extensions.h"
#include "client/gui/views/payload.h"
#include "client/gui/views/quellstar_view_manager.h"
#include "client/gui/views/view_definitions.h"

namespace qs::persistence_missions {

PersistenceCompletedPopupHandler::PersistenceCompletedPopupHandler() {
  _persistence.PersistenceMissionCompleted += {this, &PersistenceCompletedPopupHandler::OnCompleted};
}

bool PersistenceCompletedPopupHandler::TryExecuteAction() {
  // The current mission is read now, not when the completion came in, so missions that are no
  // longer current are dropped.
  const auto mission = TakeUpTo(_persistence.CurrentPersistenceMission().Value());
  if (!mission) return false;
  // A map (version 4) shows its own celebration, so it needs no popup.
  if (!missions::PersistenceExtensions::IsPersistenceV4Mission(mission)) {
    _viewManager.OpenView(views::ViewDefinitions::PersistenceCompletedPopup, {.Payload = views::Payload(mission)});
  }
  // Also true for a map, where no view opens: its mission has been taken off the queue.
  return true;
}

void PersistenceCompletedPopupHandler::OnCompleted(std::shared_ptr<missions::Mission> mission) {
  _completed.push_back(std::move(mission));
  ActOrStopAutoSpin();
}

// With A, B and C queued and B current, A is dropped, B returned and C stays. With D current, all
// three go and the result is null.
std::shared_ptr<missions::Mission> PersistenceCompletedPopupHandler::TakeUpTo(
    const std::shared_ptr<missions::Mission>& current) {
  while (!_completed.empty()) {
    const auto mission = _completed.front();
    _completed.pop_front();
    if (current && mission->InstanceId == current->InstanceId) return mission;
  }
  return nullptr;
}

}  // namespace qs::persistence_missions
