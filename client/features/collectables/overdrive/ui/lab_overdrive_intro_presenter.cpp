/*
 * Starts the event from its intro popup. A tap spawns StartEvent, which collects the start items,
 * fetches the missions, opens the missions page and closes the popup. Failures go to the error
 * reporter silently, and `_isStarting` links the tap with Dispose, which offers the popup again
 * only if no start was tried.
 */
#include "client/features/collectables/overdrive/ui/lab_overdrive_intro_presenter.h"

#include <utility>

#include "base/log/log.h"
#include "base/promise_bridge.h"
#include "client/core/errors/error_catalogue.h"
#include "client/core/errors/error_reporter.h"
#include "client/features/missions/missions_model.h"
#include "client/features/rewards/uncollected/uncollected_rewards_collection_helper.h"
#include "client/features/seasons/open_seasons_view_command.h"
#include "client/gui/views/loading_process.h"

namespace qs::collectables {

void LabOverdriveIntroPresenter::Initialize() {
  // Without event data the view gets a default-constructed event instead of failing.
  View().Configure(_model.LabEventData().value_or(LabOverdriveEventData()));
  View().RedeemButton->Clicked += {this, &LabOverdriveIntroPresenter::OnStartClicked};
}

void LabOverdriveIntroPresenter::Dispose() {
  if (!_isStarting) _model.OfferPopupAgain();
}

void LabOverdriveIntroPresenter::OnStartClicked() {
  // The exchange returns the old value, so only the first tap spawns a start. The flag is not
  // cleared, even after a failure.
  if (!std::exchange(_isStarting, true)) Spawn(StartEvent());
}

// Once the items are collected, the event runs, even if the missions cannot be fetched.
Task<> LabOverdriveIntroPresenter::StartEvent() {
  // Taken before the first co_await, because the popup can close while the requests run.
  const CancellationToken closed = Token();
  const views::LoadingProcess loading(_interactions, false);
  bool hasStarted = false;
  try {
    const auto objective = _model.StartObjective();
    if (!objective) throw InvalidOperationException("The mission that starts the event is over.");
    // Collect works on the rewards set here, so they have to be handed over first.
    _collection.SetUncollectedRewards(_model.GetLabOverdriveStartItems());
    co_await ToTask(_collection.Collect(*objective), closed);
    // Separates the two failures: before this line the start itself failed and the model is told,
    // after it only the missions are lacking.
    hasStarted = true;
    co_await _missions.GetMissions();
  } catch (...) {
    ReportFailure(std::current_exception());
    if (!hasStarted) _model.ErrorOnOverdriveStart();
  }
  // A closed popup neither navigates nor closes again.
  if (closed.IsCancelled()) co_return;
  if (hasStarted) _openSeasons.Execute(app::UIState::BoltOnMissions, false);
  CloseView();
}

void LabOverdriveIntroPresenter::ReportFailure(std::exception_ptr failure) {
  // The message is logged first, since the exception is moved into the report below.
  Log::Warn(this, MessageOf(failure));
  const errors::Error error("ERROR_POPUP:LABOVERDRIVE_FAILED_START", "ERROR_GENERIC_TITLE");
  _errors.ReportNewRelicHandledException(error.CloneWithException(std::move(failure)), errors::ErrorSeverity::Silent);
}

}  // namespace qs::collectables
