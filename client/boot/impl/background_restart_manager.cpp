/*
 * Restarts the client when it returns after too long in the background. Pausing stamps the time,
 * and resuming compares it with the interval from the backend unless a block is held.
 */
#include "client/boot/impl/background_restart_manager.h"

#include <cmath>

#include "api/init/records.h"
#include "base/log/log.h"
#include "client/core/app/restart_manager.h"
#include "client/core/network/data_router.h"
#include "client/core/utils/engine/virtual_engine.h"

namespace qs::app {

BackgroundRestartManager::BackgroundRestartManager() {
  _dataRouter.Subscribe<api::init::ISettings>({this, &BackgroundRestartManager::OnSettings});
  _engine.OnPause += {this, &BackgroundRestartManager::OnPause};
}

void BackgroundRestartManager::BlockRestartInBackground() {
  // The count changes inside the log call's argument, so removing this line would remove the block
  // as well.
  Log::Info(this, "Restart Blocked. In Progress: {0}", ++_restartBlocksInProgress);
}

void BackgroundRestartManager::UnblockRestartInBackground() {
  Log::Info(this, "Restart Unblocked. In Progress: {0}", --_restartBlocksInProgress);
}

void BackgroundRestartManager::OnSettings(const std::shared_ptr<api::init::ISettings>& settings) {
  _backgroundTime = DateTime::UtcNow();
  _reinitSeconds = settings->ReinitInterval;
}

// With an interval of 300 seconds, a return after 299 does nothing and one after 300 restarts. A
// resume that finds a block is skipped for good, not made up for when the block ends.
void BackgroundRestartManager::OnPause(bool paused) {
  if (paused) {
    _backgroundTime = DateTime::UtcNow();
    return;
  }
  if (_restartBlocksInProgress != 0) return;
  // A clock that was set back counts too, because the real time in the background is then unknown.
  if (std::abs((DateTime::UtcNow() - _backgroundTime).TotalSeconds()) < _reinitSeconds) return;
  _restartManager.Restart();
  _backgroundTime = DateTime::UtcNow();
}

}  // namespace qs::app
