/*
 * Connects the popup's two events to the actions of the view model. Cancelling closes the popup in
 * every case, but confirming closes it only if the model says so.
 */
#include "client/gui/views/ui/orientation_change_popup_presenter.h"

namespace qs::views {

void OrientationChangePopupPresenter::Initialize() {
  View().CloseClicked += {this, &OrientationChangePopupPresenter::CancelToLandscape};
  View().ConfirmClicked += {this, &OrientationChangePopupPresenter::ProceedToLandscape};
}

void OrientationChangePopupPresenter::ProceedToLandscape() {
  _popupViewModel.ProceedAction();
  // Checked after the action has run. If it is false, the popup stays open and can be confirmed
  // again.
  if (_popupViewModel.IsNeedToClose) CloseView();
}

void OrientationChangePopupPresenter::CancelToLandscape() {
  _popupViewModel.CancelAction();
  CloseView();
}

}  // namespace qs::views
