#include "client/features/jackpot_tower/popups/ui/jackpot_tower_loading_screen.h"

#include "client/core/app/restart_manager.h"
#include "client/core/errors/error_reporter.h"
#include "client/features/jackpot_tower/impl/jackpot_tower_errors.h"
#include "client/features/jackpot_tower/impl/jackpot_tower_model.h"
#include "client/features/jackpot_tower/impl/open_jackpot_tower_entry_popup_command.h"
#include "client/gui/views/quellstar_view_manager.h"
#include "client/gui/views/view_definitions.h"

namespace qs::jackpot_tower {
namespace {

constexpr float kShareOfTheBar = 0.5f;  // simulated progress fills the rest

}  // namespace

void JackpotTowerLoadingScreenPresenter::Initialize() {
  View().OnSimulatedLoadingEnded += {this, &JackpotTowerLoadingScreenPresenter::OnSimulatedLoadingEnded};
  _payload.Loading->Progress.Bind(Callback<float>(this, &JackpotTowerLoadingScreenPresenter::ShowProgress));
  Spawn(WaitForTemplates());
}

void JackpotTowerLoadingScreenPresenter::Dispose() { _payload.Loading->CancellationTokenSource->Cancel(); }

void JackpotTowerLoadingScreenPresenter::ShowProgress(float progress) {
  View().UpdateProgressBar(progress * kShareOfTheBar);
}

Task<> JackpotTowerLoadingScreenPresenter::WaitForTemplates() {
  const CancellationToken closed = Token();
  try {
    co_await *_payload.Loading->Task;
  } catch (...) {
    const auto failure = std::current_exception();
    if (closed.IsCancelled() || IsCancellation(failure)) co_return;
    _errors.Report(errors::Error::GenericError().CloneWithException(failure), _restarts.RestartAction());
    co_return;
  }
  if (closed.IsCancelled()) co_return;
  ShowProgress(1);
  View().StartFakeLoading();
}

// The back key does not close this screen, so it closes itself if nothing replaces it.
Task<> JackpotTowerLoadingScreenPresenter::OpenTower() {
  using enum JackpotTowerStatus;
  const CancellationToken closed = Token();
  try {
    if (co_await _openEntryPopup.Execute(closed, _payload.OverrideLocation)) co_return;
  } catch (...) {
    const auto failure = std::current_exception();
    if (closed.IsCancelled()) co_return;
    CloseView();
    _errors.Report(JackpotTowerErrors::RewardTowerGetApiError().CloneWithException(failure));
    co_return;
  }
  if (closed.IsCancelled()) co_return;
  switch (_tower.Status().Value()) {
    case InProgress:
      _viewManager.OpenView(views::ViewDefinitions::JackpotTowerHomeView);
      break;
    case ReplayLimitReached:
      _viewManager.OpenView(views::ViewDefinitions::JackpotTowerNoAccessPopup);
      break;
    default:
      CloseView();
  }
}

}  // namespace qs::jackpot_tower
