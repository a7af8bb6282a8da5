#include "client/gui/views/ui/orientation_change_popup_view.h"

namespace qs::views {

void OrientationChangePopupView::Initialize() {
  BaseClosableView::Initialize();
  OkButton->Clicked += {this, &OrientationChangePopupView::OnOkButtonClick};
}

void OrientationChangePopupView::Dispose() {
  OkButton->Clicked -= {this, &OrientationChangePopupView::OnOkButtonClick};
  BaseClosableView::Dispose();
}

}  // namespace qs::views
