/*
 * Handles the application's way into the background and back. Init data enables it and supplies
 * the length of the wait and the messaging switch. A pause starts an analytics recording and may
 * disconnect messaging. A return stops the recording and starts a timer, and only its end
 * reconnects messaging and refreshes the core services.
 */
#include "client/boot/impl/foreground_service.h"

#include <algorithm>
#include <utility>

#include "api/init/records.h"
#include "client/core/analytics/interaction_analytics_model.h"
#include "client/core/app/ab_experiments.h"
#include "client/core/app/application_core_services_refresh_command.h"
#include "client/core/app/named_records.h"
#include "client/core/network/data_router.h"
#include "client/core/network/push/messaging_model.h"
#include "client/core/utils/engine/virtual_engine.h"

namespace qs::app {

using api::init::IInitData;

namespace {

// Seconds to wait before refreshing after a return to the foreground. Applies even if the flag is off.
float GetForegroundBufferTime(const api::init::ISettings& settings) {
  if (!settings.FeatureFlags) return 0;
  const auto flag = FindNamed(*settings.FeatureFlags, &api::init::FeatureFlag::Name, "feature_foreground_buffer");
  if (!flag) return 0;
  // A missing parameter counts as 0 and a negative one is raised to 0: -3 gives 0, while 2.5 stays
  // 2.5.
  return std::max(0.0f, ValueOf<api::init::FloatFeatureFlagParameter>(flag->Parameters, "buffer_time").value_or(0));
}

}  // namespace

void ForegroundService::Initialize() {
  _engine.OnPause += {this, &ForegroundService::Pause};
  _dataRouter.Subscribe<IInitData>({this, &ForegroundService::OnInitData});
}

void ForegroundService::Reset() {
  _isEnabled = false;
  StopForegroundBuffer();  // the restart fetches everything itself
}

void ForegroundService::OnInitData(const std::shared_ptr<IInitData>& data) {
  _isEnabled = true;
  _isMessagingManualHandlingEnabled =
      MessagingManualHandlingExperiment::IsMessagingManualHandlingEnabled(data->AbTesting);
  // Without settings there is no wait, and a value from earlier init data does not linger.
  _foregroundBufferTime = data->Settings ? GetForegroundBufferTime(*data->Settings) : 0;
}

void ForegroundService::Pause(bool isPaused) {
  if (!_isEnabled) return;
  // Each change cancels a running wait. With a buffer of 5 seconds, a pause after 2 prevents that
  // refresh, and the next return waits the full 5 again.
  StopForegroundBuffer();
  if (isPaused) {
    if (_isMessagingManualHandlingEnabled) _messaging.Disconnect();
    _interactions.StartRecording("QS_ApplicationBackground");
  } else {
    _interactions.StopRecording();
    _foregroundBuffer =
        _engine.AfterSeconds(_foregroundBufferTime, {this, &ForegroundService::OnForegroundBufferEnded});
  }
}

void ForegroundService::StopForegroundBuffer() {
  if (const auto buffer = std::exchange(_foregroundBuffer, nullptr)) _engine.StopRoutine(buffer);
}

void ForegroundService::OnForegroundBufferEnded() {
  // The routine has ended, so its handle is dropped first. A later StopForegroundBuffer then finds
  // nothing to stop.
  _foregroundBuffer = nullptr;
  if (_isMessagingManualHandlingEnabled) _messaging.Connect();
  _refresh->Execute();
}

}  // namespace qs::app
