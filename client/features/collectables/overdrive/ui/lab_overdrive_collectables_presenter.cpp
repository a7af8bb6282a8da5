/*
 * Keeps the event's part of the collectables home in step with the model: Update runs at the start
 * and on each StateChanged. A running event gets a countdown, an expired one also its end popup,
 * and anything else puts the home's other elements back. Once the popup is shown, the collectables
 * are fetched again, and a failure there is reported with a restart action unless the season's end
 * caused it.
 */
#include "client/features/collectables/overdrive/ui/lab_overdrive_collectables_presenter.h"

#include <algorithm>
#include <limits>
#include <utility>

#include "client/core/app/alarm_scheduler.h"
#include "client/core/app/restart_manager.h"
#include "client/core/errors/error_catalogue.h"
#include "client/core/errors/error_reporter.h"
#include "client/features/collectables/cards/collectables_season_end_handler.h"
#include "client/features/collectables/collectables_model.h"
#include "client/gui/views/quellstar_view_manager.h"
#include "client/gui/views/view_definitions.h"

namespace qs::collectables {

void LabOverdriveCollectablesPresenter::Initialize() {
  _model.StateChanged += {this, &LabOverdriveCollectablesPresenter::Update};
  Update();
}

void LabOverdriveCollectablesPresenter::Update() {
  switch (_model.State()) {
    case LabOverdriveState::Active:
      return ShowEvent();
    case LabOverdriveState::Expired:
      ShowEvent();
      // Set before opening, and without StateChanged, so that Update is not entered again and the
      // lobby's handler does not find Expired as well.
      _model.LabOverdriveEndPopupShown();
      return _viewManager.OpenView(views::ViewDefinitions::LabOverdriveEndView,
                                   {.OnViewShown = {this, &LabOverdriveCollectablesPresenter::OnEndShown}});
    default:
      StopCountdown();
      View().Configure(false, _model.OverdriveDuration(), "");
  }
}

void LabOverdriveCollectablesPresenter::ShowEvent() {
  const auto event = _model.LabEventData();
  const TimeSpan timeLeft = _model.OverdriveDuration();
  // While Active, each item update comes through here, so the alarm before must go or two would
  // tick.
  StopCountdown();
  // Time past the end counts as 0, and the upper limit keeps the cast to int defined; 90.7 seconds
  // give 90 repeats.
  const double seconds = std::clamp<double>(timeLeft.TotalSeconds(), 0, std::numeric_limits<int>::max());
  _countdown = _alarms.ScheduleLimitedRepeatAlarm(
      TimeSpan::FromSeconds(1), {this, &LabOverdriveCollectablesPresenter::ShowTimeLeft}, static_cast<int>(seconds));
  View().Configure(true, timeLeft, event ? event->MultiplierDisplayValue() : "");
}

void LabOverdriveCollectablesPresenter::StopCountdown() {
  if (const auto countdown = std::exchange(_countdown, nullptr)) countdown->Cancel();
}

// The rewards are lower again.
void LabOverdriveCollectablesPresenter::OnEndShown() { Spawn(RefreshCollectables()); }

Task<> LabOverdriveCollectablesPresenter::RefreshCollectables() {
  try {
    co_await _collectables.Refresh();
  } catch (...) {
    if (IsRefusedAfterSeason(std::current_exception())) co_return;  // a popup tells the player
    _errors.Report(errors::Error::GenericError().CloneWithException(std::current_exception()),
                   _restart.RestartAction());
  }
}

}  // namespace qs::collectables
