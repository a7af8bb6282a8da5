/*
 * Runs an action at once unless the screen is in portrait; then it opens a confirmation popup that
 * receives the action in its payload.
 */
#include "client/gui/views/impl/open_view_based_on_orientation_command.h"

#include "client/core/device/orientation_manager.h"
#include "client/gui/views/payload.h"
#include "client/gui/views/quellstar_view_manager.h"
#include "client/gui/views/ui/orientation_change_popup_presenter.h"
#include "client/gui/views/view_definitions.h"

namespace qs::views {

void OpenViewBasedOnOrientationCommand::Execute(Action proceedAction, bool shouldCloseConfirmPopup) {
  if (!_orientationManager.IsCurrentlyPortrait()) return proceedAction();
  const OrientationChangeViewModel question{.ProceedAction = std::move(proceedAction),
                                            .IsNeedToClose = shouldCloseConfirmPopup};
  // On this path Execute returns before the action has run, so callers must not rely on its
  // effects afterwards.
  _viewManager.OpenView(ViewDefinitions::OrientationChangeConfirmationPopup, {.Payload = Payload(question)});
}

}  // namespace qs::views
