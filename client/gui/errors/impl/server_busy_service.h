/*
 * Declares the service that holds back requests while the server is busy. LayerPopup's events lead
 * to Hide and from there to the retries, while ReportServerIsDown may come in at any point between
 * them.
 */
#pragma once

#include <deque>
#include <exception>
#include <memory>

#include "base/container.h"
#include "client/core/errors/server_busy_service.h"

namespace qs::analytics {
class IInteractionAnalyticsModel;
}
namespace qs::app {
class IUIStateModel;
}
namespace qs::monitoring {
class INewRelicFunnelService;
}
namespace qs::utils {
class IRoutineRunner;
class ITimer;
}  // namespace qs::utils

namespace qs::errors {

class IDecoratedErrorProvider;
class LayerPopup;

// Retries the waiting requests one by one, so that the server is not flooded when the player closes the popup.
class ServerBusyService final : public Object, public IServerBusyService {
 public:
  ServerBusyService();
  // Takes over the retry and runs it after the popup is gone. The failure is recorded in
  // monitoring only if this call opens the popup.
  void ReportServerIsDown(std::exception_ptr failure, Action retry) override;

 private:
  void Show(const std::exception_ptr& failure);
  void Hide();
  void RetryPendingCall();
  void StopTimer();

  utils::IRoutineRunner& _routineRunner = Inject<utils::IRoutineRunner>();
  analytics::IInteractionAnalyticsModel& _interactionAnalyticsModel = Inject<analytics::IInteractionAnalyticsModel>();
  app::IUIStateModel& _uiStateModel = Inject<app::IUIStateModel>();
  monitoring::INewRelicFunnelService& _newRelicService = Inject<monitoring::INewRelicFunnelService>();
  IDecoratedErrorProvider& _decoratedErrorProvider = Inject<IDecoratedErrorProvider>();
  const std::shared_ptr<LayerPopup> _popup;
  // Oldest first.
  std::deque<Action> _pendingCallbacks;
  // The timer last started by RetryPendingCall, which may have fired already.
  std::shared_ptr<utils::ITimer> _timerInProgress;
};

}  // namespace qs::errors
