/*
 * Opens the view that fits the mission and passes the mission along as the view's payload. A
 * missions::Mission goes to the space map, and a slot view model to one of two slot views.
 */
#include "client/features/persistence_missions/impl/open_persistence_game_popup_command.h"

#include <utility>

#include "client/features/persistence_missions/persistence_slot_view_model.h"
#include "client/gui/views/payload.h"
#include "client/gui/views/quellstar_view_manager.h"
#include "client/gui/views/view_definitions.h"

namespace qs::persistence_missions {

using views::ViewDefinitions;

void OpenPersistenceGamePopupCommand::Execute(std::shared_ptr<missions::Mission> mission) {
  _viewManager.OpenView(ViewDefinitions::PersistenceSpaceMapView, {.Payload = views::Payload(std::move(mission))});
}

void OpenPersistenceGamePopupCommand::Execute(PersistenceSlotViewModel mission) {
  // The view is chosen before the model is moved into the payload, as IsLabOverdrive must not be
  // asked of a moved-from object.
  const auto& view = mission.IsLabOverdrive() ? ViewDefinitions::PersistenceLabOverdriveSlotView
                                              : ViewDefinitions::PersistenceSlotView;
  _viewManager.OpenView(view, {.Payload = views::Payload(std::move(mission))});
}

}  // namespace qs::persistence_missions
