/*
 * While disabled, a raised event only stops auto spin; while enabled, it runs the action and
 * ignores the result.
 */
#include "client/features/slots/base_handler.h"

#include "client/features/slots/unified_player.h"

namespace qs::slots {

void BaseHandler::StopAutoSpin() {
  if (_slotPlayer.IsAutoPlaying()) _slotPlayer.SetIsAutoPlaying(false);
}

void BaseHandler::ActOrStopAutoSpin() {
  if (!IsEnabled) return StopAutoSpin();
  TryExecuteAction();
}

}  // namespace qs::slots
