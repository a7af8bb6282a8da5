/*
 * Declares the watcher that restarts the client after a long absence. It subscribes in its
 * constructor, so it works as soon as it exists.
 */
#pragma once

#include <limits>
#include <memory>

#include "api/init/forward.h"
#include "base/container.h"
#include "base/time.h"
#include "client/core/app/background_restart_manager.h"

namespace qs::network {
class IDataRouterService;
}
namespace qs::utils {
class IVirtualEngine;
}

namespace qs::app {

class IRestartManager;

class BackgroundRestartManager final : public Object, public IBackgroundRestartManager {
 public:
  BackgroundRestartManager();

  void BlockRestartInBackground() override;
  void UnblockRestartInBackground() override;

 private:
  void OnSettings(const std::shared_ptr<api::init::ISettings>& settings);
  void OnPause(bool paused);

  IRestartManager& _restartManager = Inject<IRestartManager>();
  network::IDataRouterService& _dataRouter = Inject<network::IDataRouterService>();
  utils::IVirtualEngine& _engine = Inject<utils::IVirtualEngine>();
  DateTime _backgroundTime;
  // No absence reaches infinity, so nothing restarts before the settings arrive.
  double _reinitSeconds = std::numeric_limits<double>::infinity();  // until the backend sends a value
  // A count and not a flag, because blocks can overlap: two of them need two unblocks, and an
  // extra unblock would leave it at -1, which also blocks.
  int _restartBlocksInProgress = 0;
};

}  // namespace qs::app
