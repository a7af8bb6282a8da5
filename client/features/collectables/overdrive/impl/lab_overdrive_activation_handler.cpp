/*
 * Turns a change of the event's state into its popup: true while one is being opened, false when
 * there is nothing new to show.
 */
#include "client/features/collectables/overdrive/impl/lab_overdrive_activation_handler.h"

#include <utility>

#include "client/features/collectables/collectables_model.h"
#include "client/features/collectables/overdrive/impl/open_lab_overdrive_commands.h"
#include "client/gui/views/command_factory.h"

namespace qs::collectables {

bool LabOverdriveActivationHandler::TryExecuteAction() {
  if (!_opening.IsDone()) return true;  // the state changes only once the popup's bundle is loaded
  if (!_collectables.Availability().Value()->IsAvailable()) return false;
  const LabOverdriveState state = _overdrive.State();
  // _lastState is written only past the checks above, so a state that arrives while the cards are
  // unavailable still counts as new later.
  if (std::exchange(_lastState, state) == state) return false;
  switch (state) {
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
