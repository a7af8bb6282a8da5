#include "client/features/crm/payment_complete/impl/payment_complete_end_location_command.h"

#include "client/features/crm/game_ui_crm_command.h"

namespace qs::crm {

// Clears the location first, so that a failed navigation is not repeated after the next purchase.
void PaymentCompleteEndLocationCommand::Execute() {
  const auto target = _location.EndLocation();
  _location.ClearEndLocation();
  if (target) _navigation.Execute(target);
}

}  // namespace qs::crm
