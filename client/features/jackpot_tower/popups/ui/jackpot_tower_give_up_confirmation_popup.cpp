/*
 * Asks once more before a run is given up, and sends the request if the player agrees. Closing the
 * popup or pressing back opens the wrong door popup again, but a confirmed request locks these
 * ways out. Success closes the current view on the home view's layer and then this popup. If the
 * tower is not found, it expires, and other failures are reported together with a restart action.
 */
#include "client/features/jackpot_tower/popups/ui/jackpot_tower_give_up_confirmation_popup.h"

#include "client/core/app/restart_manager.h"
#include "client/core/errors/error_reporter.h"
#include "client/features/jackpot_tower/impl/jackpot_tower_analytics_model.h"
#include "client/features/jackpot_tower/impl/jackpot_tower_errors.h"
#include "client/features/jackpot_tower/impl/jackpot_tower_model.h"
#include "client/gui/views/quellstar_view_manager.h"
#include "client/gui/views/view_definitions.h"
#include "engine/scene/game_object.h"

namespace qs::jackpot_tower {

using views::ViewDefinitions;

void JackpotTowerGiveUpConfirmationPopupView::SetLoadingSpinner(bool isShown) {
  LoadingSpinner->SetActive(isShown);
  GiveUpButton->Interactable = CloseButton->Interactable = !isShown;
}

void JackpotTowerGiveUpConfirmationPopupPresenter::Initialize() {
  View().GiveUpButton->Clicked += {this, &JackpotTowerGiveUpConfirmationPopupPresenter::OnGiveUpConfirmed};
  View().CloseClicked += {this, &JackpotTowerGiveUpConfirmationPopupPresenter::ReturnToWrongDoor};
}

void JackpotTowerGiveUpConfirmationPopupPresenter::OnBackButtonPressed() {
  if (!IgnoreBackButton) ReturnToWrongDoor();
}

void JackpotTowerGiveUpConfirmationPopupPresenter::ReturnToWrongDoor() {
  _viewManager.OpenView(ViewDefinitions::JackpotTowerWrongDoorPopup);
}

Task<> JackpotTowerGiveUpConfirmationPopupPresenter::GiveUp() {
  const CancellationToken closed = Token();
  _analytics.LogGiveUpConfirmed(_tower.CurrentFloorIndex());
  // The spinner locks only the two buttons, so the back button has to be blocked separately;
  // otherwise it could open the wrong door popup in the middle of the request.
  IgnoreBackButton = true;
  View().SetLoadingSpinner(true);
  try {
    co_await _tower.GiveUp();
  } catch (...) {
    const auto failure = std::current_exception();
    // A failure that arrives after the popup has closed is dropped, without expiry or report.
    if (closed.IsCancelled()) co_return;
    if (JackpotTowerServerExceptions::IsTowerNotFoundException(failure)) co_return _tower.Expire();
    _errors.Report(JackpotTowerErrors::RewardTowerGiveUpFloorError().CloneWithException(failure),
                   _restarts.RestartAction());
    co_return;
  }
  if (closed.IsCancelled()) co_return;
  _viewManager.CloseCurrentViewOnLayer(ViewDefinitions::JackpotTowerHomeView->LayerId);
  CloseView();
}

}  // namespace qs::jackpot_tower
