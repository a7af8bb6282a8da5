/*
 * Keeps the state between a pause and the refresh after the return: the switch, the length of the
 * wait and the handle of the running timer. Init data fills the settings, and the engine's pause
 * event drives the rest.
 */
#pragma once

#include <memory>

#include "api/init/forward.h"
#include "base/container.h"
#include "client/core/app/foreground_service.h"
#include "client/core/wiring/model.h"
#include "engine/scene/routine.h"

namespace qs::analytics {
class IInteractionAnalyticsModel;
}
namespace qs::network {
class IDataRouterService;
namespace push {
class IMessagingModel;
}
}  // namespace qs::network
namespace qs::utils {
class IVirtualEngine;
}

namespace qs::app {

class IApplicationCoreServicesRefreshCommand;

class ForegroundService final : public Model, public IForegroundService {
 public:
  void Initialize() override;
  void Reset() override;

  bool Enabled() const override { return _isEnabled; }
  // Only sets the switch that Pause checks. A wait that is already running goes on and still ends
  // in a refresh.
  void SetEnabled(bool isEnabled) override { _isEnabled = isEnabled; }

 private:
  void OnInitData(const std::shared_ptr<api::init::IInitData>& data);
  void Pause(bool isPaused);
  void StopForegroundBuffer();
  void OnForegroundBufferEnded();

  // Off until init data arrives, so earlier pauses are ignored unless SetEnabled turns it on.
  bool _isEnabled = false;
  bool _isMessagingManualHandlingEnabled = false;
  float _foregroundBufferTime = 0;
  // Null unless a wait is running.
  RoutineHandle _foregroundBuffer;

  utils::IVirtualEngine& _engine = Inject<utils::IVirtualEngine>();
  network::push::IMessagingModel& _messaging = Inject<network::push::IMessagingModel>();
  network::IDataRouterService& _dataRouter = Inject<network::IDataRouterService>();
  analytics::IInteractionAnalyticsModel& _interactions = Inject<analytics::IInteractionAnalyticsModel>();
  // Shared ownership keeps the command alive as long as this service.
  const std::shared_ptr<IApplicationCoreServicesRefreshCommand> _refresh =
      InjectShared<IApplicationCoreServicesRefreshCommand>();
};

}  // namespace qs::app
