#include "client/features/collectables/overdrive/impl/lab_overdrive_activation_handler.h"

#include "client/features/collectables/collectables_model.h"
#include "client/features/collectables/lab_overdrive_model.h"
#include "client/features/collectables/overdrive/impl/open_lab_overdrive_commands.h"
#include "client/gui/views/command_factory.h"

namespace qs::collectables {

bool LabOverdriveActivationHandler::TryExecuteAction() {
  if (!_opening.IsDone()) return true;  // the state changes only once the popup's bundle is loaded
  if (!_collectables.Availability().Value()->IsAvailable()) return false;
  switch (_overdrive.State()) {
    case LabOverdriveState::Expired:
      _opening = _commands.Get<OpenLabOverdriveEndCommand>()->Execute();
      return true;
    case LabOverdriveState::ActivationMissionReceived:
      _opening = _commands.Get<OpenLabOverdriveStartCommand>()->Execute();
      return true;
    default:
      return false;
  }
}

}  // namespace qs::collectables
