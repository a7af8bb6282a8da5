/*
 * Links the event's model to a subview of the collectables. The time left is read from the model
 * whenever it is shown, so the presenter keeps no duration of its own. What it does keep is the
 * alarm behind the countdown, which has to end with the subview.
 */
#pragma once

#include <memory>

#include "base/task.h"
#include "client/features/collectables/overdrive/impl/lab_overdrive_model.h"
#include "client/features/collectables/overdrive/lab_overdrive_collectables_subview.h"
#include "client/gui/views/base_presenter.h"

namespace qs::app {
class IAlarm;
class IAlarmScheduler;
class IRestartManager;
}  // namespace qs::app
namespace qs::errors {
class IErrorReporter;
}
namespace qs::views {
class IQuellstarViewManager;
}

namespace qs::collectables {

class ICollectablesModel;

class LabOverdriveCollectablesPresenter final : public views::BasePresenter<LabOverdriveCollectablesSubview> {
 public:
  void Initialize() override;
  // Without this, a countdown could still reach View() after the subview is gone.
  void Dispose() override { StopCountdown(); }

 private:
  void Update();
  void ShowEvent();
  void ShowTimeLeft() { View().SetTimer(_model.OverdriveDuration()); }
  void StopCountdown();
  void OnEndShown();
  Task<> RefreshCollectables();

  LabOverdriveModel& _model = Inject<LabOverdriveModel>();
  ICollectablesModel& _collectables = Inject<ICollectablesModel>();
  app::IAlarmScheduler& _alarms = Inject<app::IAlarmScheduler>();
  app::IRestartManager& _restart = Inject<app::IRestartManager>();
  errors::IErrorReporter& _errors = Inject<errors::IErrorReporter>();
  views::IQuellstarViewManager& _viewManager = Inject<views::IQuellstarViewManager>();
  // Held as a member so that StopCountdown, and through it Dispose, can reach the alarm set
  // earlier.
  std::shared_ptr<app::IAlarm> _countdown;
};

}  // namespace qs::collectables
