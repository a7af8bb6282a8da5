/*
 * Sets up the device for the client, opens the session with the backend and reports pauses to
 * analytics. Initialize subscribes to settings and pause events, and from then on the legal
 * addresses arrive by themselves. Startup is the awaited part: it gathers the payload, sends the
 * init call and refuses a blocked account.
 */
#include "client/boot/impl/application_model.h"

#include "api/init/records.h"
#include "client/boot/impl/system_info_provider.h"
#include "client/core/analytics/analytics_model.h"
#include "client/core/app/account_status_exception.h"
#include "client/core/device/application_context.h"
#include "client/core/device/client_type_provider.h"
#include "client/core/network/data_router.h"
#include "client/core/utils/engine/virtual_engine.h"
#include "client/core/utils/timing/time.h"
#include "client/features/slots/tolvar/custom_tolvar_asset_pack_provider.h"
#include "engine/device/device.h"
#include "engine/engine.h"
#include "engine/input/input_system.h"
#include "engine/waits.h"

namespace qs::app {

using api::init::ISettings;

namespace {

constexpr int kTargetFrameRate = 30;
constexpr int kTargetVsyncCount = 0;
// The constructor takes ticks, so one second's worth of them gives a delay of one second.
constexpr TimeSpan kDelayBeforeQuitingApplication(TimeSpan::kTicksPerSecond);

// A free function, so that the wait does not depend on the model still being there.
Task<> QuitAfter(TimeSpan delay) {
  co_await RealDelay(delay);
  Engine::Current().Quit();
}

}  // namespace

void ApplicationModel::Initialize() {
  Engine::Current().Get<InputSystem>().SetMultiTouch(false);
  _device.SetSleepTimeout(IDevice::kNeverSleep);
  _dataRouter.Subscribe<ISettings>({this, &ApplicationModel::OnSettings});
  _device.TargetFrameRate = kTargetFrameRate;
  _device.VsyncCount = kTargetVsyncCount;
  _engine.OnPause += {this, &ApplicationModel::Pause};
}

void ApplicationModel::OnSettings(const std::shared_ptr<ISettings>& settings) {
  _termsAndConditionsUrl = settings->TermsAndConditionsUrl;
  _privatePolicyUrl = settings->PrivacyPolicyUrl;
}

void ApplicationModel::Pause(bool isPaused) {
  // Repeated events are dropped, so paused, paused, resumed logs one backgrounding and one
  // foregrounding.
  if (isPaused == _isPaused) return;
  _isPaused = isPaused;
  if (isPaused) {
    _analytics.LogApplicationBackgrounded();
  } else {
    _analytics.LogApplicationForegrounded();
  }
}

DateTime ApplicationModel::ServerTime() const { return _meridial.ServerTime().Now(); }

Task<> ApplicationModel::Startup() {
  // InitPayload reads the asset pack's id, so the pack configuration must be loaded before the
  // payload is built.
  co_await _assetPacks.WaitForConfigLoading();
  const device::ClientTypeProvider client(_context.Platform(), _configuration.ClientType);
  const auto data = co_await _meridial.Init(_configuration.MeridialHost, _device.Facts.ApplicationVersion,
                                            client.GetClientType(), InitPayload());
  // A reply without an account status counts as not blocked. The exception leaves through the task
  // to whoever awaits Startup.
  if (data->AccountStatus && data->AccountStatus->Blocked) throw AccountStatusException(data->AccountStatus);
}

// A key is sent only when there is a value for it, so the payload may be empty. An Android API
// level of 33 goes out as the text "33".
network::IMeridialService::Payload ApplicationModel::InitPayload() const {
  network::IMeridialService::Payload payload;
  if (_assetPacks.IsOverrideMeridialConfigSupported()) {
    payload["tolvar_game_asset"] = _assetPacks.AssetPackId();
  }
  if (!_systemInfo.IosVersion.empty()) payload["ios_version_number"] = _systemInfo.IosVersion;
  if (_systemInfo.AndroidApiVersion) payload["android_api_level"] = std::to_string(*_systemInfo.AndroidApiVersion);
  return payload;
}

void ApplicationModel::QuitApplication() { Spawn(QuitAfter(kDelayBeforeQuitingApplication)); }

}  // namespace qs::app
