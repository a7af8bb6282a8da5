/*
 * Queues the retry action of each request that met a busy server and shows one popup for the whole
 * queue. When the popup has played out or cannot be shown, Hide closes it and runs the oldest
 * action at once. RetryPendingCall then spaces the others with a timer. A new failure stops the
 * timer and opens the popup again, so the queue rests until the next Hide.
 */
#include "client/gui/errors/impl/server_busy_service.h"

#include <utility>

#include "base/log/log.h"
#include "client/core/analytics/interaction_analytics_model.h"
#include "client/core/app/ui_state_model.h"
#include "client/core/errors/decorated_error_provider.h"
#include "client/core/monitoring/handled_exception.h"
#include "client/core/utils/timing/timer.h"
#include "client/gui/errors/impl/layer_popup.h"
#include "client/gui/views/main_scene.h"
#include "client/gui/views/view_definitions.h"
#include "client/gui/views/view_layer_names.h"

namespace qs::errors {
namespace {

constexpr CataloguedError ServerBusyError{"ERROR_SERVER_IS_BUSY"};
constexpr float kSecondsBetweenRetries = 1;

}  // namespace

ServerBusyService::ServerBusyService()
    : _popup(Make<LayerPopup>(
          [](app::MainScene& scene) -> GameObject& { return scene.Layer(views::ViewLayerNames::ServerBusy); })) {
  _popup->PlayedOut += {this, &ServerBusyService::Hide};
  _popup->Failed += {this, &ServerBusyService::Hide};  // otherwise the requests would wait forever
}

void ServerBusyService::ReportServerIsDown(std::exception_ptr failure, Action retry) {
  // Stops the retries still to come, since the server has just refused again.
  StopTimer();
  _pendingCallbacks.push_back(std::move(retry));
  if (!_popup->IsOpen()) Show(failure);
}

void ServerBusyService::Show(const std::exception_ptr& failure) {
  Log::Info(this, "Showing Server Busy Popup");
  // Set before Open, because a popup that fails at once calls Hide, which must have the last word
  // on the state.
  _uiStateModel.UpdateState(app::UIState::ServerBusy, true);
  const Error error = _decoratedErrorProvider.DecorateError(ServerBusyError());
  monitoring::HandledExceptionExtension::RecordHandledException(_newRelicService, failure, error.Description,
                                                                ErrorSeverity::Minor, error.Uid(), error.Metadata());
  _popup->Open(views::ViewDefinitions::ServerBusyPopup, views::Payload(error));
}

void ServerBusyService::Hide() {
  _interactionAnalyticsModel.StopRecording();
  _popup->Destroy();
  _uiStateModel.UpdateState(app::UIState::ServerBusy, false);
  RetryPendingCall();
}

void ServerBusyService::RetryPendingCall() {
  if (_pendingCallbacks.empty()) return;
  const Action retry = std::move(_pendingCallbacks.front());
  // Removed before it runs, because the action may report a new failure at once and so add to the
  // queue.
  _pendingCallbacks.pop_front();
  retry();
  // If the action reopened the popup, Hide will go on with the queue.
  if (_pendingCallbacks.empty() || _popup->IsOpen()) return;
  _timerInProgress =
      utils::SetTimeout(_routineRunner, {this, &ServerBusyService::RetryPendingCall}, kSecondsBetweenRetries);
}

void ServerBusyService::StopTimer() {
  if (const auto timer = std::exchange(_timerInProgress, nullptr)) timer->Destroy();
}

}  // namespace qs::errors
