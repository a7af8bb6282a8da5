/*
 * Runs a restart in a fixed order: count the attempt, tear down, raise RestartOccured and
 * CommandsEnded, then start again, recorded as one interaction once Setup() has supplied the
 * model.
 */
#include "client/boot/impl/restart_manager.h"

#include "base/log/log.h"
#include "client/core/analytics/interaction_analytics_model.h"

namespace qs::app {

void RestartManager::Restart() {
  Log::Warn(this, "Restarting, Previous Attempts: {0}", _restartAttempts);
  if (_interactions) _interactions->StartRecording("QS_ApplicationRestart");
  ++_restartAttempts;
  _mainRestartAction();
  RestartOccured();
  CommandsEnded();
  _runStartupAction();
  if (_interactions) _interactions->StopRecording();
}

}  // namespace qs::app
