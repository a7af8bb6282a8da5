/*
 * Passes a click on the OK button on as ConfirmClicked, on top of the base view's own setup.
 */
#include "client/gui/views/ui/orientation_change_popup_view.h"

namespace qs::views {

void OrientationChangePopupView::Initialize() {
  BaseClosableView::Initialize();
  OkButton->Clicked += {this, &OrientationChangePopupView::OnOkButtonClick};
}

}  // namespace qs::views
