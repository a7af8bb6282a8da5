/*
 * Subscribes a handler once however often it is enabled, and undoes all its subscriptions when it
 * is disabled.
 */
#include "client/gui/popups/listening_handler.h"

namespace qs::popups {

void ListeningHandler::Enable() {
  if (!std::exchange(_isEnabled, true)) Subscribe();
}

void ListeningHandler::Disable() {
  _isEnabled = false;
  // The list is emptied first, so a repeated Disable, as from Destroy, finds nothing left to undo.
  for (const Action& unsubscribe : std::exchange(_unsubscriptions, {})) unsubscribe();
}

void ListeningHandler::TryWhenTrue(Event<bool>& event) {
  Listen(event, [this](bool value) {
    if (value) TryExecuteAction();
  });
}

}  // namespace qs::popups
