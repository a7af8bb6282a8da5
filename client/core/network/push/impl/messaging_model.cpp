/*
 * Connects the push channel's service to the rest of the client. Init data supplies the
 * configuration and the reporting threshold and gives the service a fresh start, but opens
 * nothing; that takes a later call to Connect. The service's Connected and Disconnected events
 * come back through SetConnected, which stores the state and tells the listeners. Beside a connect
 * runs an optional alarm that reports a slow connection.
 */
#include "client/core/network/push/impl/messaging_model.h"

#include <utility>

#include "api/init/records.h"
#include "base/format.h"
#include "base/log/log.h"
#include "base/time_format.h"
#include "client/core/app/ab_experiments.h"
#include "client/core/app/alarm_scheduler.h"
#include "client/core/app/feature_flags_model.h"
#include "client/core/app/feature_setting.h"
#include "client/core/device/kit/time.h"
#include "client/core/errors/error_reporter.h"
#include "client/core/network/data_router.h"
#include "client/core/network/push/vantor_websocket_service.h"

namespace qs::network::push {

using api::init::IInitData;

namespace {

constexpr errors::CataloguedError kSocketConnectionFailed{"VANTOR_WEBSOCKET_CONNECTION_FAILED"};
constexpr const char* kConnectionFailedMessageFormat =
    "VANTOR Websocket Connect Failed after waiting for {0} seconds. Tried to connect at {1}, as of {2} IsConnected "
    "was {3}";

}  // namespace

void MessagingModel::Initialize() {
  _dataRouterService.Subscribe<IInitData>({this, &MessagingModel::OnInitData});
  _websocketService.Connected += {this, &MessagingModel::OnConnected};
  _websocketService.Disconnected += {this, &MessagingModel::OnDisconnected};
}

void MessagingModel::Reset() {
  // Without manual handling a reset leaves the channel and the stored state untouched.
  if (!_isMessagingManualHandlingEnabled) return;
  Disconnect();
  _isConnectedAndSubscribed = false;
}

void MessagingModel::OnInitData(const std::shared_ptr<IInitData>& data) {
  _isMessagingManualHandlingEnabled =
      app::MessagingManualHandlingExperiment::IsMessagingManualHandlingEnabled(data->AbTesting);
  _connectionConfiguration = data->Settings ? data->Settings->Websocket : nullptr;
  // An alarm from the previous configuration must not fire for the new one, so it ends before the
  // threshold changes.
  EndWaitForConnection();
  const auto logSettings = _featureFlagsModel.GetSetting<app::WebsocketLogSettings>();
  _thresholdDuration = logSettings && logSettings->IsEnabled ? logSettings->ThresholdDuration : 0;
  // The configuration may be null here. Connect checks for that first, because the service would
  // throw.
  _websocketService.Initialize(_connectionConfiguration);
}

void MessagingModel::Connect() {
  if (!_connectionConfiguration) {
    return Log::Warn(this, "Unable to start websocket because websocket configuration is missing.");
  }
  // The alarm is set before connecting, so its time includes the whole attempt.
  if (_thresholdDuration > 0) WaitForConnection();
  _websocketService.Connect();
}

void MessagingModel::Disconnect() {
  EndWaitForConnection();
  _websocketService.Disconnect();
}

void MessagingModel::WaitForConnection() {
  EndWaitForConnection();
  _lastReconnectTime = _time.LocalTime();
  _waitForConnectionAlarm = _alarmScheduler.ScheduleAlarm(TimeSpan::FromSeconds(_thresholdDuration),
                                                          {this, &MessagingModel::CheckConnection});
}

void MessagingModel::EndWaitForConnection() {
  // Taking the alarm out of the field first makes a second call do nothing.
  if (const auto alarm = std::exchange(_waitForConnectionAlarm, nullptr)) alarm->Cancel();
}

void MessagingModel::CheckConnection() {
  // The alarm has fired, so the handle is dropped and a later EndWaitForConnection has nothing to
  // cancel.
  _waitForConnectionAlarm = nullptr;
  if (_websocketService.IsConnected()) return;
  const auto clock = [](DateTime moment) { return FormatDateTime(moment, "HH:mm:ss"); };
  // With a threshold of 10 the text names 10 seconds, the start and the current time. The last
  // argument is false because a connected service returned above.
  const Exception failure(Format(kConnectionFailedMessageFormat, _thresholdDuration, clock(_lastReconnectTime),
                                 clock(_time.LocalTime()), false));
  _errorReporter.ReportNewRelicHandledException(
      kSocketConnectionFailed().CloneWithException(std::make_exception_ptr(failure)), errors::ErrorSeverity::Silent);
}

void MessagingModel::SetConnected(bool isConnected) {
  _isConnectedAndSubscribed = isConnected;
  OnConnectedAndSubscribed(isConnected);
}

}  // namespace qs::network::push
