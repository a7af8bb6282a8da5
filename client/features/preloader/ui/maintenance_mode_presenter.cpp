#include "client/features/preloader/ui/maintenance_mode_presenter.h"

#include "base/text.h"
#include "client/core/app/restart_manager.h"
#include "client/core/app/time_manager.h"
#include "client/core/localisation/remote_config_model.h"
#include "engine/device/random.h"
#include "engine/platform.h"

namespace qs::preloader {
namespace {

// Extra seconds to wait, so that the players don't all come back at the same moment.
int RandomTimer() {
  static const int seconds = Platform::Get<IRandom>().Integer(1, 30);
  return seconds;
}

}  // namespace

void MaintenanceModePresenter::SetPayload(std::string message) {
  if (!Trim(message).empty()) View().SetDescriptionText(std::move(message));
}

void MaintenanceModePresenter::Initialize() {
  View().CloseClicked += {this, &MaintenanceModePresenter::CloseView};
  StartTimer();
  View().SetButtonInteractive(false);
}

void MaintenanceModePresenter::StartTimer() {
  _timer = _remoteConfigModel.CoolDownPeriod().TotalSeconds() + RandomTimer();
  _timeManager.AddAlarm(TimeSpan::FromSeconds(_timer), {this, &MaintenanceModePresenter::OnTimerExpired});
  _timeManager.TimeChanged += {this, &MaintenanceModePresenter::OnTimeChanged};
}

// The alarm follows the device's clock, which can be set back. The countdown stands still while the player is away.
void MaintenanceModePresenter::OnTimeChanged(float elapsed) {
  _timer -= elapsed;
  View().UpdateTimer(TimeSpan::FromSeconds(_timer));
  if (_timer < 0) OnTimerExpired();
}

void MaintenanceModePresenter::OnTimerExpired() {
  View().SetButtonInteractive(true);
  View().SetTimerActive(false);
}

void MaintenanceModePresenter::CloseView() {
  BasePresenter::CloseView();
  _restartManager.Restart();
}

}  // namespace qs::preloader
