/*
 * Executes the handler's action while it is enabled, and otherwise only stops an auto spin that is
 * running.
 */
#include "client/popups/base_handler.h"

#include "client/slots/unified_player.h"

namespace qs::popups {

void BaseHandler::StopAutoSpin() {
  if (_slotPlayer.IsAutoPlaying()) _slotPlayer.SetIsAutoPlaying(false);
}

void BaseHandler::ActOrStopAutoSpin() {
  if (!IsEnabled) return StopAutoSpin();
  TryExecuteAction();
}

}  // namespace qs::popups
