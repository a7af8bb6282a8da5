/*
 * Opens the strikes' view with the caller's location as its payload, but only while the strikes
 * are available; otherwise the call returns without telling the caller.
 */
#include "client/features/zarnel/strikes/impl/open_zarnel_strikes_command.h"

#include <utility>

#include "client/features/zarnel/zarnel_strikes_model.h"
#include "client/gui/views/payload.h"
#include "client/gui/views/quellstar_view_manager.h"
#include "client/gui/views/view_definitions.h"

namespace qs::zarnel {

void OpenZarnelStrikesCommand::Execute(std::string location) {
  if (!_strikes.IsAvailable()) return;
  _viewManager.OpenView(views::ViewDefinitions::ZarnelStrikesView, {.Payload = views::Payload(std::move(location))});
}

}  // namespace qs::zarnel
