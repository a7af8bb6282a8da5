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
  View().Configure(_model.LabEventData().value_or(LabOverdriveEventData()));
  View().RedeemButton->Clicked += {this, &LabOverdriveIntroPresenter::OnStartClicked};
}

void LabOverdriveIntroPresenter::OnStartClicked() {
  if (!std::exchange(_isStarting, true)) Spawn(StartEvent());
}

Task<> LabOverdriveIntroPresenter::StartEvent() {
  const CancellationToken closed = Token();
  const views::LoadingProcess loading(_interactions, false);
  try {
    const auto objective = _model.StartObjective();
    if (!objective) throw InvalidOperationException("The mission that starts the event is over.");
    _collection.SetUncollectedRewards(_model.GetLabOverdriveStartItems());
    co_await ToTask(_collection.Collect(*objective), closed);
    co_await _missions.GetMissions();
    closed.ThrowIfCancelled();
    _openSeasons.Execute(app::UIState::BoltOnMissions, false);
  } catch (...) {
    ReportFailure(std::current_exception());
    _model.ErrorOnOverdriveStart();
  }
  if (!closed.IsCancelled()) CloseView();
}

void LabOverdriveIntroPresenter::ReportFailure(std::exception_ptr failure) {
  if (IsCancellation(failure)) return;
  Log::Warn(this, MessageOf(failure));
  const errors::Error error("ERROR_POPUP:LABOVERDRIVE_FAILED_START", "ERROR_GENERIC_TITLE");
  _errors.ReportNewRelicHandledException(error.CloneWithException(std::move(failure)), errors::ErrorSeverity::Silent);
}

}  // namespace qs::collectables
