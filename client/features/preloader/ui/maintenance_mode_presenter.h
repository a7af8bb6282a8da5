/*
 * Counts down a waiting time on the maintenance popup and makes its button usable at the end. An
 * alarm and the countdown in OnTimeChanged can both end the wait, whichever comes first. Closing
 * the view also restarts the client.
 */
#pragma once

#include <string>

#include "client/features/preloader/ui/maintenance_mode_view.h"
#include "client/gui/views/base_presenter.h"
#include "client/gui/views/payload.h"

namespace qs::app {
class ITimeManager;
}
namespace qs::localisation {
class IRemoteConfigModel;
}

namespace qs::preloader {

// Shows the backend's message, and offers a restart after a while.
class MaintenanceModePresenter final : public views::BasePresenter<MaintenaceModeView>,
                                       public views::IPayloadReceiver<std::string> {
 public:
  void SetPayload(std::string message) override;
  void Initialize() override;

 private:
  void StartTimer();
  void OnTimeChanged(float elapsed);
  // May run more than once, from the alarm and from each tick with _timer below zero, so its
  // effects must be repeatable.
  void OnTimerExpired();
  void CloseView() override;

  localisation::IRemoteConfigModel& _remoteConfigModel = Inject<localisation::IRemoteConfigModel>();
  app::IRestartManager& _restartManager = Inject<app::IRestartManager>();
  app::ITimeManager& _timeManager = Inject<app::ITimeManager>();
  double _timer = 0;  // seconds left
};

}  // namespace qs::preloader
